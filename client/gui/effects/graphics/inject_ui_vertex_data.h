#pragma once

namespace qs {
struct Vertex;
}

namespace qs::effects {

// A component beside a RadialSegment that may change each vertex before it joins the mesh.
class IInjectUIVertexData {
 public:
  virtual ~IInjectUIVertexData() = default;
  virtual void InjectUIVertexData(Vertex& vertex) = 0;
};

}  // namespace qs::effects
