#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

namespace qs::sandbox {

// Collects the CPU time of frames, by what the client was doing. Takes no more memory the longer it runs.
class FrameCosts {
 public:
  // Runs a frame, and notes its cost on this thread while there is a topic.
  template <class Frame>
  void Measure(Frame frame) {
    const double before = CpuMilliseconds();
    frame();
    if (_counts) Add(CpuMilliseconds() - before);
  }

  void Start(const std::string& topic) { _counts = &_topics[topic]; }
  void Stop() { _counts = nullptr; }

  // A line for each topic.
  std::vector<std::string> Report() const;

 private:
  static constexpr double kStep = 0.01;  // milliseconds
  using Counts = std::array<int, 2000>;  // of the frames by their cost in steps; the last one has all that cost more

  static double CpuMilliseconds();
  void Add(double milliseconds);

  std::map<std::string, Counts> _topics;
  Counts* _counts = nullptr;  // of the current topic
};

}  // namespace qs::sandbox
