#include "base/progress/linked_progress.h"

#include <mutex>
#include <utility>
#include <vector>

namespace qs {

struct LinkedProgress::Links {
  std::vector<ProgressSink> Sinks;
  float Current = 0;
  // Held while sinks are called, so that all get the values in the same order. Recursive, since a sink may call back.
  std::recursive_mutex Lock;
};

LinkedProgress::LinkedProgress(ProgressSink progress) : _links(std::make_shared<Links>()) {
  if (progress) _links->Sinks.push_back(std::move(progress));
}

void LinkedProgress::Link(ProgressSink progress) const {
  if (!progress) return;
  const std::lock_guard lock(_links->Lock);
  _links->Sinks.push_back(progress);
  progress(_links->Current);
}

void LinkedProgress::Report(float value) const {
  const auto links = _links;
  const std::lock_guard lock(links->Lock);
  links->Current = value;
  for (const ProgressSink& each : std::vector(links->Sinks)) each(value);
}

void LinkedProgress::Dispose() const {
  std::vector<ProgressSink> dropped;
  const std::lock_guard lock(_links->Lock);
  dropped.swap(_links->Sinks);
}

}  // namespace qs
