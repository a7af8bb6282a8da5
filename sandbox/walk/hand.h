#pragma once

#include <string>

#include "base/object.h"
#include "base/task.h"
#include "engine/math.h"
#include "engine/testing/part.h"

namespace qs {
class Engine;
}

namespace qs::sandbox {

// Plays the running client: taps and drags what a player could reach on the screen, while frames pass. Parts are named
// as in a test: "ShopView/CloseButton".
//
// What stays out of reach for kPatience seconds of game time throws a StageException with the reason.
class Hand final : public Object {
 public:
  static constexpr double kPatience = 30;

  explicit Hand(Engine& engine) : _engine(engine) {}

  // Why a tap would not reach the part; empty if it would.
  std::string WhyNotTap(const Part& part) const;
  bool CanTap(const Part& part) const { return WhyNotTap(part).empty(); }

  // Waits until the part can be tapped, then taps it.
  Task<> Tap(Part part);
  // Waits until the part can be dragged, then drags it by so many pixels.
  Task<> Drag(Part part, Vector2 by);
  Task<> PressBack();

 private:
  Task<> Move(Vector2 from, Vector2 to, int frames);

  Engine& _engine;
};

}  // namespace qs::sandbox
