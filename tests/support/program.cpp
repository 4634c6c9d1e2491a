#include "tests/support/program.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <stdexcept>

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
  kill(mId, SIGTERM);
  waitpid(mId, nullptr, 0);
  close(mInput);
  close(mOutput);
}

void Program::KillChild() {
  const std::string id = std::to_string(mId);
  int child = 0;
  std::ifstream("/proc/" + id + "/task/" + id + "/children") >> child;
  if (child <= 0) throw std::runtime_error("it has no child");
  kill(child, SIGKILL);
}

std::string Program::ReadLine() {
  std::string line;
  for (char c; read(mOutput, &c, 1) == 1 && c != '\n';) line += c;
  return line;
}
