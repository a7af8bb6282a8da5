#pragma once

#include <vector>

#include "client/gui/effects/line_element.h"

namespace qs {
struct Sprite;
struct VertexBuffer;
}  // namespace qs

namespace qs::effects {

// A cut across a strip.
struct LineCrossSection {
  LineCrossSection(Vector2 center, Vector2 towards, float width);

  Vector2 LeftDirection() const { return {ForwardDirection.Y, -ForwardDirection.X}; }

  Vector2 Center;
  Vector2 ForwardDirection;
  Vector2 Left;
  Vector2 Right;
  float Width;  // from the centre to either side
  float NormalisedPositionOnLine = 0;
};

// Draws lines as textured strips with mitred joints.
class LineMeshGenerator {
 public:
  // Applies to the lines created afterwards. The offset splits the sprite (the whole texture if the sprite is null)
  // into start cap, body and end cap.
  void ApplySettings(const Sprite* sprite, Color32 color, Vector2 uvOffset);
  // Restricts the sprite or texture to one of its rows.
  void SetTile(int row, int rowCount);

  // Appends to the buffer. A zero-length line adds nothing.
  void CreateLine(VertexBuffer& buffer, const std::vector<LineElement>& elements, bool hasStartCap, bool hasEndCap);

 private:
  // Returns false for a zero-length line.
  bool Cut(const std::vector<LineElement>& elements);
  void AddQuad(VertexBuffer& buffer, const LineCrossSection& from, const LineCrossSection& to, float uFrom,
               float uTo) const;

  std::vector<LineCrossSection> _sections;  // reused, so that a rebuild allocates nothing
  Color32 _color;
  Vector4 _spriteUv{0, 0, 1, 1};
  float _bodyStart = 0;
  float _bodyEnd = 1;
  float _bottom = 0;
  float _top = 1;
};

}  // namespace qs::effects
