#pragma once

#include <vector>

#include "client/gui/effects/line_mesh_generator.h"
#include "client/gui/effects/zarnel_branch_configuration.h"
#include "client/gui/effects/zarnel_branch_generator.h"
#include "client/gui/effects/zarnel_settings.h"
#include "engine/graphics/graphic.h"

namespace qs::effects {

// Draws one strand per configuration, from a random point in one rectangle to a random point in another, each with a
// random row of the material's texture.
class QuellstarGraphic final : public Graphic {
 public:
  FieldList<Asset<ZarnelBranchConfiguration>> BranchConfigurations{"BranchConfigurations"};
  Record<effects::ZarnelSettings> ZarnelSettings{"ZarnelSettings"};
  Setting<Vector2> UvOffset{"UvOffset"};
  Setting<int> YTileCount{"YTileCount", 6};
  Setting<int> YTileUsedCount{"YTileUsedCount", 6};
  Setting<bool> HasStartCap{"HasStartCap"};
  Setting<bool> HasEndCap{"HasEndCap"};
  Setting<Vector2> StartPointMin{"StartPointMin"};
  Setting<Vector2> StartPointMax{"StartPointMax"};
  Setting<Vector2> EndPointMin{"EndPointMin"};
  Setting<Vector2> EndPointMax{"EndPointMax"};

  void SetDirty() { MarkDirty(); }
  void Draw(VertexBuffer& buffer) override;
  void OnEnabled() override { MarkDirty(); }

 private:
  std::vector<LineElement> _strand;
  ZarnelBranchGenerator _branchGenerator;
  LineMeshGenerator _lineMeshGenerator;
};

}  // namespace qs::effects
