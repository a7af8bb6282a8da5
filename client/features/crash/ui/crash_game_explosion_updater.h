/*
 * Keeps one object hidden between explosions: showing it moves it to the given place and activates
 * it, and the operation at the end hides it again for the next time.
 */
#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"
#include "engine/scene/operation.h"

namespace qs::crash {

// Explodes where the character is. The explosion's animation calls OnExplosionEnded.
class CrashGameExplosionUpdater final : public Component {
 public:
  Ref<GameObject> Place{"_positionObject", Presence::Optional};

  void OnCreated() override { Owner().SetActive(false); }

  void ShowExplosion() {
    if (!Place) return;
    Rect().SetPosition(Place->Rect().Position());
    Owner().SetActive(true);
  }

 private:
  void OnExplosionEnded() { Owner().SetActive(false); }

  Operation _ended{"OnExplosionEnded", &CrashGameExplosionUpdater::OnExplosionEnded};
};

}  // namespace qs::crash
