#pragma once

#include "client/gui/effects/base_graphic.h"

namespace qs::effects {

// Draws a range of a ring's segments, counted clockwise from the top. The middle of the sprite is stretched along each
// segment; its two ends keep their shape as caps.
class SegmentedProgressBarGraphic final : public BaseGraphic {
 public:
  Setting<int> TotalSegmentCount{"TotalSegmentCount", 5};
  Setting<int> Subdivision{"Subdivision", 40};  // quads in a full circle
  Setting<float> Width{"Width", 10};
  Setting<float> Gap{"Gap", 2};
  Setting<Vector2> UvOffset{"UvOffset"};  // where in the sprite its middle begins and ends
  Setting<int> StartSegment{"StartSegment", 0};
  Setting<int> EndSegment{"EndSegment", 5};  // exclusive

  void Draw(VertexBuffer& buffer) override;

 private:
  // Positions on the ring are fractions of the full circle.
  void DrawSegment(VertexBuffer& buffer, float start, float end) const;
  // Returns false for a zero-length quad, which ends the segment.
  bool DrawQuad(VertexBuffer& buffer, float from, float to, float spriteFrom, float spriteTo) const;
  float Radius() const;
  float ShareOfCircle(float length) const;
};

}  // namespace qs::effects
