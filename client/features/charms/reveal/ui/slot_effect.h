#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "engine/assets/asset_field.h"
#include "engine/math.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"

namespace qs::charms {

// One face on the reel.
class SlotEffectTile final : public Component {
 public:
  Ref<Image> Face{"_image"};
  Ref<Image> Background{"_background"};

  // Null leaves the face empty.
  void SetIcon(std::shared_ptr<const Sprite> icon) {
    Face->SetEnabled(icon != nullptr);
    Face->SetSprite(std::move(icon));
  }
  void SetColor(const Color& color) { Background->SetColor(color); }
  float Height() const { return Rect().Size().Y; }
};

struct SpinCharmData {
  Asset<const Sprite> CharmFace{"CharmFace"};
  Setting<Color> BackgroundColor{"BackgroundColor"};
};

// A reel that spins through the faces of charms, from its creation on, until it stops at the one that was summoned.
class SlotEffect final : public Component {
 public:
  Event<> LockAnimationStarted;  // the reel begins to stop

  Ref<RectTransform> Window{"_container"};  // what is seen of the reel
  RefList<SlotEffectTile> Tiles{"_tiles"};
  RecordList<SpinCharmData> SpinCharms{"_spinCharmsData"};
  Setting<float> Speed{"_speed", 800};  // in local units a second
  // How far the last tile has come at each moment of the stop. Above 1 it swings beyond its place.
  Setting<Curve> LockPositionCurve{"_lockPositionCurve"};
  Setting<float> LockAnimationDuration{"_lockAnimationDuration", 0.5f};
  // The stop begins when the top tile is about this high, as a fraction of two tiles. A margin of half a tile lets it
  // begin at once.
  Setting<float> LockStartPercent{"_lockStartPercent", 0.5f};
  Setting<float> StartPositionErrorMargin{"_startPositionErrorMargin", 50};

  void StartSpinAnimation();
  // The result, for StartLockAnimation and SetTileAssets.
  void SetLockedTileIcon(std::shared_ptr<const Sprite> icon, const Color& color);
  // Ends when the reel rests at its result.
  Task<> StartLockAnimation(CancellationToken token);
  // Shows the result on the tile that stays, once the reel stops or is skipped.
  void SetTileAssets();
  // Stops the reel for good.
  void Skip();

  void OnCreated() override;
  void OnUpdate(float seconds) override;

 private:
  void PlaceTiles();
  void ShowRandomCharm(SlotEffectTile& tile) const;
  void Scroll(float seconds);
  SlotEffectTile& TopTile() const;
  bool IsInLockPosition() const;
  void MoveLocked(float progress);

  std::shared_ptr<const Sprite> _icon;
  Color _color;
  Handle<SlotEffectTile> _lockedTile;
  Vector3 _lockedTileStart;
  Tween _lock;
  bool _isSpinning = false;
  bool _isSkipped = false;
};

}  // namespace qs::charms
