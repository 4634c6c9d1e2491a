#pragma once

#include <string>
#include <vector>

// Another program that a test needs, a server mostly. It ends with this object, and with the test: it is to
// leave when its standard input ends.
class Program {
 public:
  explicit Program(const std::vector<std::string>& command);
  ~Program();
  Program(const Program&) = delete;

  std::string ReadLine();  // of its output; empty when it has ended
  void Write(const std::string& text);

 private:
  int mId, mInput, mOutput;
};
