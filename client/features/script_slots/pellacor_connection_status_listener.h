#pragma once

namespace qs::script_slots {

enum class PellacorConnectionStatus { Disconnected, Connected, TimeOut, Unknown };

// Follows a script game's connection to its server.
class IPellacorConnectionStatusListener {
 public:
  virtual ~IPellacorConnectionStatusListener() = default;

  virtual void OnConnectionStatusChanged(PellacorConnectionStatus status) = 0;
};

}  // namespace qs::script_slots
