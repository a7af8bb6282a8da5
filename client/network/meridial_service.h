#pragma once

namespace qs::utils {
class ITime;
}

namespace qs::network {

// The backend's answers at the start of the client.
class IMeridialService {
 public:
  virtual ~IMeridialService() = default;

  // The game clock, which every answer sets.
  virtual utils::ITime& ServerTime() = 0;
};

}  // namespace qs::network
