/*
 * Creates and destroys the overlay object, and keeps its handle in the engine, so there is at most
 * one overlay per engine. Whether that handle is set is the only record of the overlay being
 * shown.
 */
#include "client/features/qa/overlay/app_health_canary.h"

#include "client/features/qa/overlay/impl/runtime_tests.h"
#include "engine/assets/assets.h"
#include "engine/engine.h"
#include "engine/scene/game_object.h"

namespace qs::qa {
namespace {

struct ShownCanary {
  explicit ShownCanary(Engine&) {}
  Handle<GameObject> Object;
};

Handle<GameObject>& Shown() { return Engine::Current().Get<ShownCanary>().Object; }

}  // namespace

bool IsAppHealthCanaryShown() { return static_cast<bool>(Shown()); }

bool ShowAppHealthCanary() {
  if (Shown()) return false;
  const auto original = Assets::Current().BuiltIn().Load<GameObject>("AppHealthCanaryTemplate");
  if (!original) return false;
  Shown() = &Instantiate(*original, nullptr);
  return true;
}

bool HideAppHealthCanary() {
  // Clears the stored handle before destroying the object, so a second call finds nothing and
  // returns false.
  const Handle<GameObject> shown = std::exchange(Shown(), nullptr);
  if (!shown) return false;
  Destroy(*shown);
  return true;
}

void DisposeAppHealthCanary() {
  Engine::Current().Get<ProfilingTools>().Dispose();
  Engine::Current().Get<RuntimeTests>().Performance.ResetTest();
  // The result is ignored, since the overlay may already be hidden.
  HideAppHealthCanary();
}

}  // namespace qs::qa
