/*
 * Sorts the live cameras by depth and, at each render moment, raises Rendering and then Rendered
 * for one camera after the other.
 */
#include "engine/graphics/cameras.h"

#include <map>

#include "engine/engine.h"
#include "engine/graphics/camera.h"

namespace qs {

Cameras::Cameras(Engine& engine) {
  engine.At(Moment::Render) += [this] { Render(); };
}

std::vector<Camera*> Cameras::InOrder() const {
  // A multimap keeps equal keys in insertion order, so cameras of the same depth stay in the order
  // they were enabled.
  std::multimap<float, Camera*> byDepth;
  for (Camera* each : _live) byDepth.emplace(each->Depth, each);
  std::vector<Camera*> ordered;
  for (const auto& [depth, camera] : byDepth) ordered.push_back(camera);
  return ordered;
}

void Cameras::Render() {
  const auto cameras = InOrder();
  // A listener may switch cameras off.
  for (const Handle<Camera>& each : std::vector<Handle<Camera>>(cameras.begin(), cameras.end())) {
    // Liveness is tested before each event, since a Rendering listener may disable this very
    // camera.
    if (each && each->IsLive()) Rendering(*each);
    if (each && each->IsLive()) Rendered(*each);
  }
}

}  // namespace qs
