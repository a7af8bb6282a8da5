#pragma once

#include <memory>

#include "client/features/starscapes/constellation/starscapes_constellation_view.h"
#include "client/gui/views/state_component.h"
#include "engine/graphics/render_texture.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace qs::starscapes {

class SectorMap;

// The shapes that open the fog.
class FogItemTemplateConfig final : public DataAsset {
 public:
  const TemplateRef<GameObject>& ConstellationOf(ConstellationItemStatus status) const;
  // By the status of the constellation to which the line leads.
  const TemplateRef<GameObject>& LineTo(ConstellationItemStatus status) const;

 private:
  TemplateRef<GameObject> _hiddenConstellation{"_hiddenFogConstellationTemplate"};
  TemplateRef<GameObject> _lockedConstellation{"_lockedFogConstellationTemplate"};
  TemplateRef<GameObject> _unlockedConstellation{"_unlockedFogConstellationTemplate"};
  TemplateRef<GameObject> _completedConstellation{"_completedFogConstellationTemplate"};
  TemplateRef<GameObject> _lineHidden{"_lineHiddenTemplate"};
  TemplateRef<GameObject> _lineLocked{"_lineLockedTemplate"};
  TemplateRef<GameObject> _lineInProgress{"_lineInProgressTemplate"};
  TemplateRef<GameObject> _lineCompleted{"_lineCompletedTemplate"};
};

// Draws the fog on a canvas of its own, which moves together with the sector's map.
class FogBuilder final : public Component {
 public:
  void SetCamera(Camera& camera);
  // `mask` is what zooms the map, `content` what scrolls it.
  void Configure(const SectorMap& map, const RectTransform& mask, const RectTransform& content);

 private:
  void OnLateUpdate() override;

  Sibling<Canvas> _canvas;
  Asset<FogItemTemplateConfig> _templates{"_fogItemTemplateConfig"};
  Ref<RectTransform> _fogProgressFiller{"_fogProgressFiller"};  // reaches up to where the player can see
  Setting<float> _topPaddingFillerHeight{"_topPaddingFillerHeight"};
  Setting<float> _topPaddingFillerHeightOnExplored{"_topPaddingFillerHeightOnExplored"};
  Setting<int> _lineResolution{"_lineResolution", 6};
  Ref<GameObject> _constellationsPlaceholder{"_constellationsPlaceholder"};
  Ref<GameObject> _linesPlaceholder{"_linesPlaceholder"};
  Ref<RectTransform> _contentTransform{"_contentTransform"};
  Ref<RectTransform> _scrollRectParentTransform{"_scrollRectParentTransform"};
  Handle<const RectTransform> _mapMask;
  Handle<const RectTransform> _mapContent;
};

// Shows the fog over a sector's map. A camera draws it into a small texture.
class NonLinearFogView final : public Component, public views::IStateComponent {
 public:
  void Initialize() override;
  void Dispose() override;

  void Configure(const SectorMap& map, const RectTransform& mask, const RectTransform& content) {
    _builder->Configure(map, mask, content);
  }

 private:
  Ref<RawImage> _image{"_image"};
  TemplateRef<FogBuilder> _fogBuilderTemplate{"_fogBuilderTemplate"};
  std::shared_ptr<RenderTexture> _texture;
  Handle<Camera> _camera;
  Handle<FogBuilder> _builder;
};

}  // namespace qs::starscapes
