/*
 * Hands frames from writer to reader through a ring of reused slots: fill WriteSlot, then
 * CloseWrite; use ReadSlot, then CloseRead. The indexes are equal both when the ring is empty and
 * when it is full, so _isFull tells these apart.
 */
#include "client/features/script_rendering/frames/impl/message_queue.h"

namespace qs::script_rendering {
namespace {

constexpr std::size_t kMaxUints = 4096;
constexpr std::size_t kMaxFloats = 16384;
constexpr std::size_t kLargePipeFactor = 4;

}  // namespace

MessageQueue::MessageQueue(int queueSize, bool largePipeSupport) : _slots(static_cast<std::size_t>(queueSize)) {
  const std::size_t factor = largePipeSupport ? kLargePipeFactor : 1;
  for (Slot& each : _slots) {
    each.Uints.resize(kMaxUints * factor);
    each.Floats.resize(kMaxFloats * factor);
  }
}

void MessageQueue::CloseWrite() {
  _writeIndex = (_writeIndex + 1) % _slots.size();
  _isFull = _writeIndex == _readIndex;
}

void MessageQueue::CloseRead() {
  // Requests are appended to a slot, so old ones would return with a later frame.
  ReadSlot().LoadRequests.clear();
  ReadSlot().UnloadRequests.clear();
  _isFull = false;
  _readIndex = (_readIndex + 1) % _slots.size();
}

int MessageQueue::AvailableWriteCapacity() const {
  if (_isFull) return 0;
  // Adding the size avoids unsigned underflow: with 4 slots, write index 1 and read index 3, 2
  // frames wait and 2 slots are free.
  return QueueSize() - static_cast<int>((_writeIndex + _slots.size() - _readIndex) % _slots.size());
}

}  // namespace qs::script_rendering
