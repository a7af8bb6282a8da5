#pragma once

#include <vector>

#include "client/gui/effects/base_graphic.h"
#include "client/gui/effects/line_mesh_generator.h"
#include "client/gui/effects/zarnel_branch_configuration.h"
#include "client/gui/effects/zarnel_branch_generator.h"
#include "client/gui/effects/zarnel_settings.h"

namespace qs::effects {

// A bolt between two points, with nested branches: one level per configuration.
class ZarnelGraphic final : public BaseGraphic {
 public:
  FieldList<Asset<ZarnelBranchConfiguration>> BranchConfigurations{"BranchConfigurations"};
  Record<effects::ZarnelSettings> ZarnelSettings{"ZarnelSettings"};
  Setting<Vector2> UvOffset{"UvOffset"};  // where in the sprite the start cap ends and the end cap begins
  Setting<bool> HasStartCap{"HasStartCap"};
  Setting<bool> HasEndCap{"HasEndCap"};
  Setting<Vector2> StartPoint{"StartPoint"};
  Setting<Vector2> EndPoint{"EndPoint"};

  void SetDirty() { MarkDirty(); }
  void Draw(VertexBuffer& buffer) override;

 private:
  void DrawBranch(VertexBuffer& buffer, IRandom& random, std::size_t level, Vector2 start, Vector2 end,
                  float thickness);
  void DrawSubBranches(VertexBuffer& buffer, IRandom& random, std::size_t level);

  ZarnelBranchGenerator _branchGenerator;
  LineMeshGenerator _lineMeshGenerator;
  std::vector<std::vector<LineElement>> _strands;  // the last strand drawn on each level
};

}  // namespace qs::effects
