#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/motion/easing.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace qs::lobby {

class CrmTile;
class TemplatePool;

// Holds one image of a CRM tile.
class CrmTileDisplay final : public Component {
 public:
  static constexpr float MaxAlpha = 1;

  const std::string& OfferId() const { return _offerId; }
  void Setup(std::string offerId, std::shared_ptr<Texture> picture);
  void SetMaxAlpha() { _canvasGroup->SetAlpha(MaxAlpha); }
  // Activates the holder at once.
  Tween FadeIn();
  // Deactivates the holder when the tween completes.
  Tween FadeOut();

 private:
  Ref<RawImage> _display{"_display"};
  Ref<CanvasGroup> _canvasGroup{"_canvasGroup"};
  Setting<float> _fadeInTime{"_fadeInTime"};
  Setting<float> _fadeOutTime{"_fadeOutTime"};
  Setting<Easing> _fadeInEase{"_fadeInEase"};
  Setting<Easing> _fadeOutEase{"_fadeOutEase"};
  Setting<float> _alphaToFadeOut{"_alphaToFadeOut"};
  Setting<float> _alphaToStartFadeIn{"_alphaToStartFadeIn"};
  std::string _offerId;
};

// One page dot.
class CrmTileDisplayPageIndicator final : public Component {
 public:
  void SetPageIndicator(bool isActive);

 private:
  Ref<GameObject> _activePageIndicator{"_activePageIndicator"};
  Ref<GameObject> _inactivePageIndicator{"_inactivePageIndicator"};
};

// Shows one image at a time. With two or more, it rotates through them and shows a page dot for each.
class CrmTilesDisplay final : public Component {
 public:
  // The pool must exist until Reset.
  void Initialise(TemplatePool& templatePool, const CrmTile& tile);
  void Reset();

  void AddTexture(std::shared_ptr<Texture> picture, std::string offerId);
  void RemoveTexture(const std::string& offerId);

  int CurrentIndex() const { return _currentIndex; }
  int NextIndex() const { return _currentIndex + 1 < Count() ? _currentIndex + 1 : 0; }
  int PreviousIndex() const { return (_currentIndex > 0 ? _currentIndex : Count()) - 1; }
  void MoveRight() { MoveTo(NextIndex()); }
  void MoveLeft() { MoveTo(PreviousIndex()); }
  // Pauses the rotation until the next move or removal.
  void KillCurrentTween();

 private:
  void OnDestroyed() override { KillCurrentTween(); }

  int Count() const { return static_cast<int>(_tileDisplays.size()); }
  void StartRotation();
  void StopRotation();
  void MoveTo(int index);
  void FadeInAt(int index);
  void UpdatePageIndicators();

  TemplateRef<CrmTileDisplay> _textureDisplayTemplate{"_textureDisplayTemplate"};
  Ref<GameObject> _textureDisplayParent{"_textureDisplayParent"};
  TemplateRef<CrmTileDisplayPageIndicator> _pageIndicatorTemplate{"_pageIndicatorTemplate"};
  Ref<GameObject> _pageIndicatorParent{"_pageIndicatorParent"};
  Operation _killCurrentTween{"KillCurrentTween", &CrmTilesDisplay::KillCurrentTween};

  std::vector<Handle<CrmTileDisplay>> _tileDisplays;
  std::vector<Handle<CrmTileDisplayPageIndicator>> _pageIndicators;
  TemplatePool* _templatePool = nullptr;
  int _currentIndex = 0;
  float _autoScrollInterval = 0;
  std::optional<Tween> _currentTween;  // still set while the rotation is paused
};

}  // namespace qs::lobby
