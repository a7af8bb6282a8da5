/*
 * Counts the CPU time of frames in steps of 0.01 ms under the current topic, and derives from
 * these counts the limits that a share of the frames stays under. Add needs a topic from Start and
 * drops the cost without one. Report changes nothing, so it can be asked between frames.
 */
#include "sandbox/walk/frame_costs.h"

#include <algorithm>
#include <ctime>
#include <numeric>

#include "base/format.h"

namespace qs::sandbox {

void FrameCosts::Add(double milliseconds) {
  if (!_current) return;
  const auto step = static_cast<std::size_t>(milliseconds / kStep);
  ++_current->Frames[std::min(step, _current->Frames.size() - 1)];
  _current->Highest = std::max(_current->Highest, milliseconds);
}

std::vector<std::string> FrameCosts::Report() const {
  std::vector<std::string> lines;
  for (const auto& [topic, costs] : _topics) {
    const auto& counts = costs.Frames;
    const int frames = std::accumulate(counts.begin(), counts.end(), 0);
    // Walks up the steps until they hold the share, and returns the upper edge of that step. Costs
    // of 0.004, 0.012 and 0.015 ms fall into steps 0, 1 and 1; half of three is 1.5, which step 1
    // reaches, so the limit is 0.02 ms. The last step is open above, so the highest cost replaces
    // it.
    const auto limitOf = [&](double share) {
      std::size_t step = 0;
      for (int sum = counts[0]; sum < share * frames; sum += counts[step]) ++step;
      if (step + 1 == counts.size()) step = static_cast<std::size_t>(costs.Highest / kStep);
      return static_cast<double>(step + 1) * kStep;
    };
    lines.push_back(
        Format("{0}: {1} frames, half of them under {2:F2} ms, 99 of 100 under {3:F2} ms, all under {4:F2} ms", topic,
               frames, limitOf(0.5), limitOf(0.99), limitOf(1)));
  }
  return lines;
}

double FrameCosts::CpuMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

}  // namespace qs::sandbox
