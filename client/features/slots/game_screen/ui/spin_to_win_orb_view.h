#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/scene/rect_transform.h"

namespace qs::slots {

// Marks the spot from which an orb that a spin has won flies to the top bar.
class SpinToWinOrbView final : public views::SubView {
 public:
  Vector3 GetSpinToWinOrbSpawnPosition() const { return Rect().Position(); }
};

}  // namespace qs::slots
