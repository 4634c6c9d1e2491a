#include "tests/support/program.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <stdexcept>
#include <thread>

Program::Program(const std::vector<std::string>& command) {
  int input[2], output[2];
  if (pipe2(input, O_CLOEXEC) || pipe2(output, O_CLOEXEC)) throw std::runtime_error("no pipes");
  std::vector<char*> arguments;
  for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
  arguments.push_back(nullptr);
  mId = fork();
  if (mId == 0) {
    dup2(input[0], 0);
    dup2(output[1], 1);
    execvp(arguments[0], arguments.data());
    _exit(127);
  }
  close(input[0]);
  close(output[1]);
  mInput = input[1];
  mOutput = output[0];
}

Program::~Program() {
  close(mInput);
  close(mOutput);
  for (int i = 0; i < 200; i++) {
    if (waitpid(mId, nullptr, WNOHANG)) return;
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  kill(mId, SIGKILL);
  waitpid(mId, nullptr, 0);
}

std::string Program::ReadLine() {
  std::string line;
  for (char c; read(mOutput, &c, 1) == 1 && c != '\n';) line += c;
  return line;
}

void Program::Write(const std::string& text) {
  if (write(mInput, text.data(), text.size()) < 0) throw std::runtime_error("the program has ended");
}
