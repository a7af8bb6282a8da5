/*
 * Finds or creates the scene object that carries the VirtualEngine component and keeps it across
 * scene changes.
 */
#include "client/core/utils/engine/virtual_engine.h"

#include <string>

#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::utils {

void VirtualEngine::OnCreated() { Owner().GetScene()->KeepAcrossScenes(Owner()); }

IVirtualEngine& EngineHelper::Instance() {
  static Handle<VirtualEngine> instance;
  // Also true after the component was destroyed; a root object that still exists is reused.
  if (!instance) {
    Scene& scene = Engine::Current().GetScene();
    GameObject* host = scene.Find(std::string("/") + kHostObjectName);
    instance = &(host ? *host : scene.Create(kHostObjectName)).Add<VirtualEngine>();
  }
  return *instance;
}

}  // namespace qs::utils
