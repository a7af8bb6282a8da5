#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

namespace qs::sandbox {

// Collects the CPU time of frames, by what the client was doing. Takes no more memory the longer it runs.
class FrameCosts {
 public:
  // Runs a frame, and notes its cost on this thread while there is a topic. The frame that starts a topic does not
  // count, because it has searched the scene for what to tap.
  template <class Frame>
  void Measure(Frame frame) {
    const Costs* const topic = _current;
    const double before = ClientMilliseconds();
    frame();
    if (topic == _current) Add(ClientMilliseconds() - before);
  }
  // Work in a frame that counts for none: what a game does in its page or library, which run on a phone's other
  // threads.
  template <class Work>
  static void LeaveOut(Work work) {
    const double before = CpuMilliseconds();
    work();
    _leftOut += CpuMilliseconds() - before;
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
  static double ClientMilliseconds() { return CpuMilliseconds() - _leftOut; }

  static inline double _leftOut = 0;
  std::map<std::string, Costs> _topics;
  Costs* _current = nullptr;  // null while there is no topic
};

}  // namespace qs::sandbox
