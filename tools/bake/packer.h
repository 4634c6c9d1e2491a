#pragma once
#include <vector>

// Places rectangles on pages of a fixed size, each as low as it fits, then as far left.
class Packer {
 public:
  struct Place {
    int mPage;
    int mX;
    int mY;
  };

  explicit Packer(int pageSize) : mPageSize(pageSize) {}

  // Good results need the highest rectangles first. Throws std::runtime_error when one is larger than a page.
  Place Add(int width, int height);

 private:
  // The outline of what is taken: from mX to the next step's, everything above mY (y grows downwards) is
  // full.
  struct Step {
    int mX;
    int mY;
  };
  using Skyline = std::vector<Step>;

  bool Fit(Skyline& skyline, int width, int height, Place& place) const;

  int mPageSize;
  std::vector<Skyline> mPages;
};
