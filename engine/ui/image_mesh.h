#pragma once

#include "engine/graphics/vertex_buffer.h"

namespace qs {

// Pieces of a picture as triangles. Textures' coordinates stand as left, bottom, right, top.
void AddPatch(VertexBuffer& mesh, const Rectangle& area, const Vector4& uv, const Color32& tint);

struct PictureFrame {
  Rectangle Area;
  Vector4 Border;  // left, bottom, right, top, as wide as it is to be seen
  Vector4 OuterUv;
  Vector4 InnerUv;
  Vector2 TileSize;  // of what lies inside the border; none: it is stretched
  bool FillsCenter = true;
};
void AddFrame(VertexBuffer& mesh, const PictureFrame& frame, const Color32& tint);

// A part of a full turn around a point of the picture. Angles are degrees, counted from the right against the clock; a
// negative sweep runs with it. They are measured as if the picture had the given shape.
struct PictureSector {
  Vector2 Shape{1, 1};
  Vector2 Center;  // in shares of the sides
  float Start = 0;
  float Sweep = 0;
};
void AddSector(VertexBuffer& mesh, const Rectangle& area, const Vector4& uv, const Color32& tint,
               const PictureSector& sector);

}  // namespace qs
