#pragma once

#include <memory>

#include "base/progress/progress_sink.h"

namespace qs {

// Splits one progress among several parts. The master hears the sum of weight x value of all of them, whenever one
// reports or joins. Parts may report from any thread.
//
//   ProgressAggregator steps(progress);
//   co_await Download(steps.Add(0.8f));
//   co_await Unpack(steps.Add(0.2f));
class ProgressAggregator {
 public:
  explicit ProgressAggregator(ProgressSink master);

  // The sink of a new part; empty where there is no master. The weights of all parts should add up to 1.
  ProgressSink Add(float normalisedWeight);

 private:
  struct Shares;
  std::shared_ptr<Shares> _shares;
};

}  // namespace qs
