#include "engine/platform.h"

#include <mutex>
#include <unordered_map>

namespace qs {
namespace {

struct Services {
  std::mutex Lock;
  std::unordered_map<TypeKey, std::shared_ptr<void>> ByType;
};

Services& Installed() {
  static Services services;
  return services;
}

}  // namespace

void Platform::Set(TypeKey type, std::shared_ptr<void> service) {
  const std::lock_guard lock(Installed().Lock);
  std::swap(Installed().ByType[type], service);
}

std::shared_ptr<void> Platform::Find(TypeKey type) {
  const std::lock_guard lock(Installed().Lock);
  const auto found = Installed().ByType.find(type);
  if (found == Installed().ByType.end() || !found->second) {
    throw PlatformException("no " + type.Name() + " is installed");
  }
  return found->second;
}

void Platform::Clear() {
  decltype(Installed().ByType) services;
  const std::lock_guard lock(Installed().Lock);
  services.swap(Installed().ByType);
}

}  // namespace qs
