/*
 * Hands its curve the scene's main camera when it is created and again when the scene has loaded,
 * and moves the curve's points on updates once the initialised flag is set. CreatePath sets that
 * flag too, so a curve made at run time does not wait for a scene to load.
 */
#include "client/gui/effects/graphics/path_creator.h"

#include "engine/scene/scene.h"

template class qs::KnownComponent<qs::effects::PathCreator>;

namespace qs::effects {

void PathCreator::CreatePath(RectTransform& base) {
  *Path = CurvePath(base, FindMainCamera());
  _initialised = true;
}

Camera* PathCreator::FindMainCamera() const {
  const Scene* scene = Owner().GetScene();
  const GameObject* object = scene ? scene->Find("Main Camera") : nullptr;
  return object ? object->Get<Camera>() : nullptr;
}

// A template cannot refer to the scene's camera.
void PathCreator::OnCreated() { Path->SetCurvePathCamera(FindMainCamera()); }

void PathCreator::OnSceneLoaded() {
  Path->SetCurvePathCamera(FindMainCamera());
  _initialised = true;
}

void PathCreator::OnUpdate(float) {
  if (_initialised) Path->UpdatePointPositions();
}

}  // namespace qs::effects
