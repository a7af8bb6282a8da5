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
    Add(CpuMilliseconds() - before);
  }
  void Add(double milliseconds);

  void Start(const std::string& topic) { _current = &_topics[topic]; }
  void Stop() { _current = nullptr; }

  // A line for each topic.
  std::vector<std::string> Report() const;

 private:
  static constexpr double kStep = 0.01;  // milliseconds
  struct Costs {
    std::array<int, 2000> Frames{};  // by their cost in steps; the last one counts all that cost more
    double Highest = 0;
  };

  static double CpuMilliseconds();

  std::map<std::string, Costs> _topics;
  Costs* _current = nullptr;  // null while there is no topic
};

}  // namespace qs::sandbox
