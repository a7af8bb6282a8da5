/*
 * Runs a reel from a few tiles that move down with each update; one that drops out of the window
 * jumps above the highest with a random face. To stop, it waits until the top tile is near a set
 * height, puts the result on it, and shifts the whole reel along a curve toward that tile's place
 * at the origin. Skip goes to the resting state at once and bars later spins.
 */
#include "client/features/charms/reveal/ui/slot_effect.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/device/random.h"
#include "engine/motion/value_tween.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::charms {
namespace {

float HeightOf(const Handle<SlotEffectTile>& tile) { return tile->Rect().LocalPosition().Y; }

void Move(const Component& tile, Vector3 by) { tile.Rect().SetLocalPosition(tile.Rect().LocalPosition() + by); }

}  // namespace

void SlotEffect::OnCreated() {
  PlaceTiles();
  for (const auto& each : Tiles) ShowRandomCharm(*each);
  _isSpinning = true;
}

void SlotEffect::StartSpinAnimation() {
  if (_isSkipped) return;
  _lock.Kill();
  PlaceTiles();
  _isSpinning = true;
}

void SlotEffect::PlaceTiles() {
  // Stacks the tiles upward from zero: three tiles of height 100 stand at 0, 100 and 200.
  float height = 0;
  for (const auto& each : Tiles) {
    each->Rect().SetLocalPosition({0, height, each->Rect().LocalPosition().Z});
    height += Tiles[0]->Height();
  }
}

void SlotEffect::ShowRandomCharm(SlotEffectTile& tile) const {
  const int count = static_cast<int>(SpinCharms.size());
  // SpinCharms must not be empty, as an entry is picked in every case.
  const SpinCharmData& charm = SpinCharms[static_cast<std::size_t>(Platform::Get<IRandom>().Integer(0, count))];
  tile.SetIcon(charm.CharmFace);
  tile.SetColor(charm.BackgroundColor);
}

void SlotEffect::OnUpdate(float seconds) {
  if (_isSpinning) Scroll(seconds);
}

// A tile that has left the window comes back at the top, with another face.
void SlotEffect::Scroll(float seconds) {
  // Moves the whole reel before checking any tile, so that heights compared below belong to the
  // same update.
  for (const auto& each : Tiles) Move(*each, {0, -Speed * seconds});
  for (const auto& each : Tiles) {
    if (HeightOf(each) >= -Window->Size().Y) continue;
    // Lands one tile height above the top. With a window and tiles of heights 200 and 100, a tile
    // at -210 under a top tile at 90 moves by 90 + 100 + 210 = 400, to 190.
    Move(*each, {0, HeightOf(&TopTile()) + each->Height() - HeightOf(each)});
    ShowRandomCharm(*each);
  }
}

SlotEffectTile& SlotEffect::TopTile() const { return **std::ranges::max_element(Tiles, {}, HeightOf); }

bool SlotEffect::IsInLockPosition() const {
  // With the default settings and tiles of height 100, the target is 0.5 * 2 * 100 = 100, so
  // heights between 50 and 150 pass.
  return std::abs(HeightOf(&TopTile()) - LockStartPercent * 2 * Tiles[0]->Height()) < StartPositionErrorMargin;
}

Task<> SlotEffect::StartLockAnimation(CancellationToken token) {
  co_await WaitUntil([this] { return IsInLockPosition(); }, token);
  LockAnimationStarted();
  // Spinning ends before the start is recorded, or Scroll would keep moving the tiles against the
  // tween.
  _isSpinning = false;
  _lockedTile = &TopTile();
  _lockedTileStart = _lockedTile->Rect().LocalPosition();
  SetTileAssets();
  _lock = TweenValue(0.0f, 1, LockAnimationDuration, {this, &SlotEffect::MoveLocked}).SetTarget(*this);
  co_await _lock.ToTask(token);
}

// The whole reel moves with the tile.
void SlotEffect::MoveLocked(float progress) {
  // The place comes from the recorded start, not from the last step, so rounding does not build
  // up. From a start height of 100, a curve value of 0.25 gives 75 and one of 1.1 gives -10,
  // beyond the origin.
  const Vector3 place = _lockedTileStart * (1 - LockPositionCurve->Evaluate(progress));
  const Vector3 way = place - _lockedTile->Rect().LocalPosition();
  for (const auto& each : Tiles) Move(*each, way);
}

void SlotEffect::SetLockedTileIcon(std::shared_ptr<const Sprite> icon, const Color& color) {
  _icon = std::move(icon);
  _color = color;
}

// Needs _lockedTile, which is set by StartLockAnimation or Skip.
void SlotEffect::SetTileAssets() {
  _lockedTile->SetIcon(_icon);
  _lockedTile->SetColor(_color);
}

void SlotEffect::Skip() {
  _isSkipped = true;
  _isSpinning = false;
  _lock.Kill();
  // A skip before the stop has begun finds no chosen tile, so the first one stays.
  if (!_lockedTile) _lockedTile = Tiles[0];
  for (const auto& each : Tiles) each->Owner().SetActive(each == _lockedTile);
  _lockedTile->Rect().SetLocalPosition({});
}

}  // namespace qs::charms
