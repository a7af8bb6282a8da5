#pragma once

#include "client/gui/effects/graphics/inject_ui_vertex_data.h"
#include "client/gui/effects/graphics/radial_segment.h"

namespace qs::offers {

// Both tell the shader of a dial's segment between which tiers' colours to blend. Animations change the values.

class DealBoosterSetShaderProperties final : public Component {
 public:
  static constexpr const char* ToIndexProp = "_ToIndex";
  static constexpr const char* FromIndexProp = "_FromIndex";

  Ref<effects::RadialSegment> Segment{"segment"};
  Setting<int> ToIndex{"toIndex"};
  Setting<int> FromIndex{"fromIndex"};

 private:
  void OnAnimated() override;

  int _cachedToIndex = 0;
  int _cachedFromIndex = 0;
};

// Stands beside the segment, and puts the values into each vertex.
class DealBoosterSegmentUIVertexInjection final : public Component, public effects::IInjectUIVertexData {
 public:
  Property<float> FromIndex{"fromIndex", 0, this, &DealBoosterSegmentUIVertexInjection::RebuildMesh};
  Property<float> ToIndex{"toIndex", 0, this, &DealBoosterSegmentUIVertexInjection::RebuildMesh};
  Property<float> Blend{"blend", 0, this, &DealBoosterSegmentUIVertexInjection::RebuildMesh};

  void InjectUIVertexData(Vertex& vertex) override { vertex.Uv1 = {FromIndex, ToIndex, Blend, 0}; }

 private:
  void RebuildMesh();
};

}  // namespace qs::offers
