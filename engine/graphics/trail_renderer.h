#pragma once

#include <deque>

#include "engine/graphics/ribbon_renderer.h"

namespace qs {

// Draws a tail behind its object as that moves. The line begins at the object.
class TrailRenderer : public RibbonRenderer {
 public:
  Setting<float> Time{"Time", 5};  // seconds until a part of the tail is gone
  Setting<float> MinVertexDistance{"MinVertexDistance", 0.1f};
  Setting<bool> Emitting{"Emitting", true};

  void Clear() { _tail.clear(); }
  std::vector<Vector3> Positions() const { return Line(); }

  void OnLateUpdate() override;
  void OnDisabled() override { Clear(); }

 protected:
  std::vector<Vector3> Line() const override;

 private:
  struct Part {
    Vector3 Position;
    double Until = 0;
  };
  std::deque<Part> _tail;
};

}  // namespace qs
