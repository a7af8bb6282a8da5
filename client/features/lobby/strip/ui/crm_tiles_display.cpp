/*
 * Shows one promotional picture at a time and rotates through them when there are several. One
 * tween slot holds whichever step is running: the delay, the fade out or the fade in, whose end
 * starts the next delay. Adding the second picture starts the cycle, and removing one stops it and
 * starts it afresh if two or more are left. Pictures and page dots come from the shared pool and
 * go back to it, so Initialise must come first.
 */
#include "client/features/lobby/strip/ui/crm_tiles_display.h"

#include <algorithm>

#include "client/features/lobby/data/lobby_tile.h"
#include "client/features/lobby/tiles/template_pool.h"
#include "engine/motion/graphic_tweens.h"
#include "engine/motion/sequence.h"

namespace qs::lobby {
namespace {

// A pooled item may still have the position and scale of its last use.
void SetupTransform(RectTransform& rect) {
  rect.SetLocalPosition({});
  rect.SetLocalScale({1, 1, 1});
}

// Detached, so that it gets the last place among its siblings when it is used again.
void PutBackDetached(Component& part, TemplatePool& pool) {
  pool.PutItemBackInPool(part);
  part.Owner().SetParent(nullptr, Placement::Local);
}

}  // namespace

void CrmTileDisplay::Setup(std::string offerId, std::shared_ptr<Texture> picture) {
  _offerId = std::move(offerId);
  _display->SetTexture(std::move(picture));
}

Tween CrmTileDisplay::FadeIn() {
  Owner().SetActive(true);
  _canvasGroup->SetAlpha(_alphaToStartFadeIn);
  return TweenAlpha(*_canvasGroup, MaxAlpha, _fadeInTime).SetEase(*_fadeInEase);
}

Tween CrmTileDisplay::FadeOut() {
  // Runs at the end of the fade, so the picture stays visible until then.
  const Action deactivate{this, [this] { Owner().SetActive(false); }};
  return TweenAlpha(*_canvasGroup, _alphaToFadeOut, _fadeOutTime).SetEase(*_fadeOutEase).OnComplete(deactivate);
}

void CrmTileDisplayPageIndicator::SetPageIndicator(bool isActive) {
  _activePageIndicator->SetActive(isActive);
  _inactivePageIndicator->SetActive(!isActive);
}

void CrmTilesDisplay::Initialise(TemplatePool& templatePool, const CrmTile& tile) {
  _templatePool = &templatePool;
  _autoScrollInterval = static_cast<float>(tile.ScrollInterval());
}

void CrmTilesDisplay::Reset() {
  StopRotation();
  // A picture may be caught in the middle of a fade, so it gets its full alpha back before the
  // pool takes it. With the list empty, the update below returns all dots.
  for (const auto& each : std::exchange(_tileDisplays, {})) {
    each->SetMaxAlpha();
    PutBackDetached(*each, *_templatePool);
  }
  _currentIndex = 0;
  UpdatePageIndicators();
}

void CrmTilesDisplay::AddTexture(std::shared_ptr<Texture> picture, std::string offerId) {
  auto& holder = _templatePool->GetItemFromPool(_textureDisplayTemplate.Original(), *_textureDisplayParent);
  SetupTransform(holder.Rect());
  holder.Setup(std::move(offerId), std::move(picture));
  // Only the first picture is visible at once. Later ones wait for their turn.
  holder.Owner().SetActive(_tileDisplays.empty());
  _tileDisplays.push_back(&holder);
  UpdatePageIndicators();
  // A third picture leaves the running step alone.
  if (Count() > 1 && !_currentTween) StartRotation();
}

void CrmTilesDisplay::RemoveTexture(const std::string& offerId) {
  const auto found = std::ranges::find_if(_tileDisplays, [&](const auto& each) { return each->OfferId() == offerId; });
  if (found == _tileDisplays.end()) return;
  // A pending fade holds the index of its target, which the erase below could make wrong.
  StopRotation();
  for (const auto& each : _tileDisplays) each->SetMaxAlpha();
  // Keeps the index on the same picture if an earlier one goes: from 2, removing 0 gives 1. If the
  // current one goes, its predecessor is shown, or at index 0 its successor.
  if (_currentIndex > 0 && found - _tileDisplays.begin() <= _currentIndex) --_currentIndex;
  PutBackDetached(**found, *_templatePool);
  _tileDisplays.erase(found);

  if (Count() > 0) _tileDisplays[_currentIndex]->Owner().SetActive(true);
  UpdatePageIndicators();
  if (Count() > 1) StartRotation();
}

void CrmTilesDisplay::KillCurrentTween() {
  if (_currentTween) _currentTween->Kill();
}

void CrmTilesDisplay::StartRotation() {
  _currentTween = DelayedCall(_autoScrollInterval, {this, &CrmTilesDisplay::MoveRight}).IgnoreTimeScale();
}

void CrmTilesDisplay::StopRotation() {
  KillCurrentTween();
  // Killing alone leaves the slot filled, and AddTexture starts a rotation only if it is empty.
  _currentTween.reset();
}

// The next holder is touched only after the fade out, so a move that interrupts this one leaves no second image behind.
void CrmTilesDisplay::MoveTo(int index) {
  if (Count() < 2) return;
  KillCurrentTween();
  const Action fadeIn{this, [this, index] { FadeInAt(index); }};
  _currentTween = Sequence::Create().Append(_tileDisplays[_currentIndex]->FadeOut()).OnComplete(fadeIn);
}

void CrmTilesDisplay::FadeInAt(int index) {
  // Changes only now, so until the fade out is over the index still names the picture that the
  // player sees.
  _currentIndex = index;
  UpdatePageIndicators();
  _currentTween = _tileDisplays[index]->FadeIn().OnComplete({this, &CrmTilesDisplay::StartRotation});
}

void CrmTilesDisplay::UpdatePageIndicators() {
  // A single picture needs no dots, so the count goes from none straight to two.
  const int wanted = Count() > 1 ? Count() : 0;
  while (std::ssize(_pageIndicators) > wanted) {
    PutBackDetached(*_pageIndicators.back(), *_templatePool);
    _pageIndicators.pop_back();
  }
  while (std::ssize(_pageIndicators) < wanted) {
    auto& dot = _templatePool->GetItemFromPool(_pageIndicatorTemplate.Original(), *_pageIndicatorParent);
    SetupTransform(dot.Rect());
    _pageIndicators.push_back(&dot);
  }
  for (int i = 0; i < wanted; ++i) _pageIndicators[i]->SetPageIndicator(i == _currentIndex);
}

}  // namespace qs::lobby
