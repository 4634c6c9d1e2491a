#pragma once

#include <string>
#include <vector>

// Another program that a test needs, a server mostly. It is ended with this object. When the test is killed it
// is to leave by itself: its standard input ends then.
class Program {
 public:
  explicit Program(const std::vector<std::string>& command);
  ~Program();
  Program(const Program&) = delete;

  void KillChild();  // the one that it has started

  std::string ReadLine();  // of its output; empty when it has ended

 private:
  int mId, mInput, mOutput;
};
