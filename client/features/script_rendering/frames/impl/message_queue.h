#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace qs::script_rendering {

// The frames that have arrived and are not applied yet: a ring whose slots are allocated once.
class MessageQueue {
 public:
  struct Slot {
    // As long as the largest frame. Numbers behind the frame's own are left over from earlier frames.
    std::vector<std::uint32_t> Uints;
    std::vector<float> Floats;
    std::size_t UintCount = 0;
    std::size_t FloatCount = 0;
    bool Diff = false;
    // Scene files.
    std::vector<std::string> LoadRequests;
    std::vector<std::string> UnloadRequests;
  };

  MessageQueue(int queueSize, bool largePipeSupport);

  // The slot of the next frame to arrive. Fill it only if the queue has room.
  Slot& WriteSlot() { return _slots[_writeIndex]; }
  // The oldest frame.
  Slot& ReadSlot() { return _slots[_readIndex]; }
  void CloseWrite();
  void CloseRead();

  int QueueSize() const { return static_cast<int>(_slots.size()); }
  int AvailableReadCapacity() const { return QueueSize() - AvailableWriteCapacity(); }
  int AvailableWriteCapacity() const;

 private:
  std::vector<Slot> _slots;
  std::size_t _writeIndex = 0;
  std::size_t _readIndex = 0;
  bool _isFull = false;
};

}  // namespace qs::script_rendering
