#pragma once

#include <mutex>
#include <string>

#include "engine/device/platform_key.h"

namespace qs {

// For machines without a key store: keeps the key in a file that only this user can read, created on first use.
class KeyFile final : public IPlatformKey {
 public:
  explicit KeyFile(std::string path) : _path(std::move(path)) {}
  std::string Get() override;

 private:
  const std::string _path;
  std::mutex _lock;
  std::string _key;
};

}  // namespace qs
