#include "engine/platform.h"

#include <mutex>
#include <unordered_map>

namespace qs {

struct Platform::Registry {
  std::mutex Lock;
  std::unordered_map<TypeKey, Service> ByType;
};

Platform::Registry& Platform::Installed() {
  static Registry services;
  return services;
}

void Platform::Set(TypeKey type, Service service) {
  const std::lock_guard lock(Installed().Lock);
  std::swap(Installed().ByType[type], service);
}

std::shared_ptr<void> Platform::Find(TypeKey type) {
  const std::lock_guard lock(Installed().Lock);
  const auto found = Installed().ByType.find(type);
  if (found == Installed().ByType.end() || !found->second.Instance) {
    throw PlatformException("no " + type.Name() + " is installed");
  }
  return found->second.Instance;
}

void Platform::Clear() {
  decltype(Registry::ByType) services;
  const std::lock_guard lock(Installed().Lock);
  services.swap(Installed().ByType);
}

void Platform::BindTo(Container& container) {
  const std::lock_guard lock(Installed().Lock);
  for (const auto& [type, service] : Installed().ByType) {
    if (service.Instance) service.Bind(container, service.Instance);
  }
}

}  // namespace qs
