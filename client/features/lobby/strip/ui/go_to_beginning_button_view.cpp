/*
 * Derives the button's whole look from one progress value. Show switches the objects on and starts
 * a countdown; OnUpdate then moves the progress up, or down once the time is over or Hide was
 * called, and switches the objects off at 0.
 */
#include "client/features/lobby/strip/ui/go_to_beginning_button_view.h"

namespace qs::lobby {

void GoToBeginningButtonView::Show() {
  _isVisible = true;
  // Another Show while the button is visible restarts the full delay.
  _visibilityTimer = _hideDelay;
  SetGroupsActive(true);
}

void GoToBeginningButtonView::OnCreated() {
  SetGroupsActive(false);
  ShowProgress();
}

void GoToBeginningButtonView::OnUpdate(float seconds) {
  if (_isVisible) {
    _visibilityTimer -= seconds;
    _isVisible = _visibilityTimer >= 0;
  }
  // At a fade-in speed of 2, a frame of 0.1 seconds takes the progress from 0.3 to 0.5.
  const float progress = Clamp01(_progress + (_isVisible ? *_fadeInDuration : -_fadeOutDuration) * seconds);
  if (std::exchange(_progress, progress) != progress) ShowProgress();
  // Also when the progress did not change: a button hidden right after Show would stay, invisible but taking taps.
  if (!_isVisible && _progress <= 0) SetGroupsActive(false);
}

void GoToBeginningButtonView::ShowProgress() {
  constexpr Vector3 kUnscaled{1, 1, 1};
  _buttonCanvasGroup->SetAlpha(_buttonAlphaCurve->Evaluate(_progress));
  _bigShadowCanvasGroup->SetAlpha(_bigShadowAlphaCurve->Evaluate(_progress));
  _buttonContainer->SetAnchoredPosition({_xOffsetCurve->Evaluate(_progress), 0});
  // The scale curves apply only on the way in; a button fading out keeps its normal size.
  _button->SetLocalScale(_isVisible ? _buttonScaleCurve->At(_progress) : kUnscaled);
  _icon->SetLocalScale(_isVisible ? _iconScaleCurve->At(_progress) : kUnscaled);
}

void GoToBeginningButtonView::SetGroupsActive(bool isActive) {
  _buttonCanvasGroup->Owner().SetActive(isActive);
  _bigShadowCanvasGroup->Owner().SetActive(isActive);
}

}  // namespace qs::lobby
