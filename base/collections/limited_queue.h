#pragma once

#include <deque>
#include <utility>
#include <vector>

#include "base/exception.h"

namespace qs::collections {

// A queue with a fixed capacity. When it is full, adding an item drops the oldest one.
template <class TQueueItem>
class LimitedQueue {
 public:
  static constexpr int kDefaultCapacity = 4;

  explicit LimitedQueue(int capacity = kDefaultCapacity) : _queueLimit(capacity) {
    if (capacity < 0) throw ArgumentOutOfRangeException("The capacity of a queue cannot be negative.");
  }

  int Count() const { return static_cast<int>(_queue.size()); }

  void Enqueue(TQueueItem newItem) {
    if (Count() == _queueLimit) Dequeue();
    _queue.push_back(std::move(newItem));
  }
  TQueueItem Dequeue() {
    if (_queue.empty()) throw InvalidOperationException("The queue is empty.");
    TQueueItem oldest = std::move(_queue.front());
    _queue.pop_front();
    return oldest;
  }
  void Clear() { _queue.clear(); }

  // The oldest item first.
  std::vector<TQueueItem> ToArray() const { return {_queue.begin(), _queue.end()}; }
  auto begin() const { return _queue.begin(); }
  auto end() const { return _queue.end(); }

 private:
  std::deque<TQueueItem> _queue;
  int _queueLimit;
};

}  // namespace qs::collections
