#pragma once

#include "engine/graphics/vertex_buffer.h"

namespace qs {

// Functions that build an image's triangles. Texture coordinates are ordered left, bottom, right, top.
void AddPatch(VertexBuffer& mesh, const Rectangle& area, const Vector4& uv, const Color32& tint);

struct PictureFrame {
  Rectangle Area;
  Vector4 Border;  // left, bottom, right, top, at the size it is drawn
  Vector4 OuterUv;
  Vector4 InnerUv;
  Vector2 TileSize;  // for the area inside the border; zero stretches it
  bool FillsCenter = true;
};
void AddFrame(VertexBuffer& mesh, const PictureFrame& frame, const Color32& tint);

// A sector around a point of the picture. Angles are in degrees, counter-clockwise from the right; a negative sweep
// runs clockwise. They are measured as if the picture had the aspect ratio of Shape.
struct PictureSector {
  Vector2 Shape{1, 1};
  Vector2 Center;  // as fractions of the width and height
  float Start = 0;
  float Sweep = 0;
};
void AddSector(VertexBuffer& mesh, const Rectangle& area, const Vector4& uv, const Color32& tint,
               const PictureSector& sector);

}  // namespace qs
