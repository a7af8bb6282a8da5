#include "client/core/device/kernwell_singleton.h"

#include <utility>

#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::device {
namespace {

class InternalKernwellSingleton final : public Component {
 public:
  std::unordered_map<TypeKey, std::shared_ptr<void>> SingletonsDictionary;
};

Handle<InternalKernwellSingleton> singleton;

}  // namespace

bool KernwellSingleton::RuntimeCheck() {
  if (!Engine::IsRunning()) return false;
  if (!singleton) singleton = Engine::Current().GetScene().FindFirst<InternalKernwellSingleton>(Search::All);
  if (!singleton) singleton = &CreateObject("KernwellInternal").Add<InternalKernwellSingleton>();
  return true;
}

GameObject* KernwellSingleton::SingletonSceneObject() { return RuntimeCheck() ? &singleton->Owner() : nullptr; }

KernwellSingleton::Dictionary& KernwellSingleton::SingletonsDictionary() { return singleton->SingletonsDictionary; }

GameObject& KernwellSingleton::CreateObject(std::string name) {
  Scene& scene = Engine::Current().GetScene();
  GameObject& object = scene.Create(std::move(name));
  scene.KeepAcrossScenes(object);
  return object;
}

}  // namespace qs::device
