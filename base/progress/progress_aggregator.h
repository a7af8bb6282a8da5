#pragma once

#include <memory>

#include "base/progress/progress_sink.h"

namespace qs {

// Splits one progress among several parts. Whenever a part reports or is added, the master sink receives the weighted
// sum of all parts. Parts may report from any thread.
//
//   ProgressAggregator steps(progress);
//   co_await Download(steps.Add(0.8f));
//   co_await Unpack(steps.Add(0.2f));
class ProgressAggregator {
 public:
  explicit ProgressAggregator(ProgressSink master);

  // Returns the sink for a new part; empty if the master is empty. The weights of all parts should add up to 1.
  ProgressSink Add(float normalisedWeight);

 private:
  struct Shares;
  std::shared_ptr<Shares> _shares;
};

}  // namespace qs
