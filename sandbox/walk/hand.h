#pragma once

#include <string>

#include "base/object.h"
#include "base/task.h"
#include "engine/math.h"
#include "engine/testing/part.h"

namespace qs {
class Engine;
class GameObject;
class Scene;
}  // namespace qs

namespace qs::sandbox {

// Plays the running client: taps and drags what a player could reach on the screen, while frames pass. Parts are named
// as in a test: "ShopView/CloseButton".
//
// What is missing, out of reach or in motion for kPatience seconds of game time throws a StageException with the
// reason.
class Hand final : public Object {
 public:
  static constexpr double kPatience = 30;

  explicit Hand(Engine& engine) : _engine(engine) {}

  // Why a tap would not reach the part; empty if it would.
  std::string WhyNotTap(const Part& part) const;
  bool CanTap(const Part& part) const { return WhyNotTap(part).empty(); }
  bool CanDrag(const Part& part) const;

  // These wait until the part can be reached and stands still. Find returns the point for the finger.
  Task<Vector2> Find(Part part);
  Task<> Tap(Part part);
  Task<> Hold(Part part, double seconds);
  Task<> Drag(Part part, Vector2 by);

  // These do not look for a part first. The points are in pixels from the bottom left.
  Task<> TapAt(Vector2 point);
  Task<> DragAt(Vector2 from, Vector2 to);
  Task<> PressBack();

 private:
  Task<> Move(Vector2 from, Vector2 to, int frames);

  Engine& _engine;
};

// A button that leads back, or else one that leads on to where the player can leave. Null if none can be tapped.
GameObject* FindExit(const Scene& scene);

}  // namespace qs::sandbox
