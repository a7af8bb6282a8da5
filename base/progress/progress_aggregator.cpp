#include "base/progress/progress_aggregator.h"

#include <mutex>
#include <numeric>
#include <utility>
#include <vector>

namespace qs {

struct ProgressAggregator::Shares {
  ProgressSink Master;
  std::vector<float> Parts;
  // Held while the master is called, so that sums arrive in order. Recursive, since the master may call back.
  std::recursive_mutex Lock;

  void Report() { Master(std::accumulate(Parts.begin(), Parts.end(), 0.0f)); }
};

ProgressAggregator::ProgressAggregator(ProgressSink master) {
  if (!master) return;
  _shares = std::make_shared<Shares>();
  _shares->Master = std::move(master);
}

ProgressSink ProgressAggregator::Add(float normalisedWeight) {
  if (!_shares) return nullptr;
  const std::lock_guard lock(_shares->Lock);
  const std::size_t index = _shares->Parts.size();
  _shares->Parts.push_back(0);
  _shares->Report();
  return [shares = _shares, index, normalisedWeight](float value) {
    const std::lock_guard inside(shares->Lock);
    shares->Parts[index] = normalisedWeight * value;
    shares->Report();
  };
}

}  // namespace qs
