#pragma once

namespace qs::slots {

// The slot game that is open, whatever engine runs it.
class IUnifiedPlayer {
 public:
  virtual ~IUnifiedPlayer() = default;
  virtual bool IsPlaying() const = 0;
};

}  // namespace qs::slots
