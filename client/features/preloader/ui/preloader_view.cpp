/*
 * Drives the loading screen. Progress goes to both the bar and its text, while a report that the
 * localisation is loaded switches the animator and starts a chain of tips, each scheduling the
 * next.
 */
#include "client/features/preloader/ui/preloader_view.h"

#include "client/core/utils/percentage_utils.h"
#include "client/core/utils/timing/timer.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::preloader {
namespace {

constexpr int kPreloaderMessageCount = 10;
constexpr float kPreloaderMessageDisplayDuration = 3;  // seconds
constexpr const char* kPreloaderMessageKey = "PRELOADER:MESSAGE";
constexpr AnimatorHash kIsLocalisationLoadedAnimatorKey("IsLocalisationLoaded");

}  // namespace

void PreloaderView::UpdateProgress(float progress) {
  ProgressBar->SetProgress(progress);
  ProgressValueText->SetText(utils::FloatExtensions::AsPercentage(progress));
}

void PreloaderView::ReportLocalisationLoaded(bool isLoaded) {
  PreloaderViewAnimator->SetBool(kIsLocalisationLoadedAnimatorKey, isLoaded);
  if (isLoaded) ShowNextMessage();
}

void PreloaderView::ShowNextMessage() {
  const int tip = Platform::Get<IRandom>().Integer(0, kPreloaderMessageCount);
  // The number is appended to the key, so a draw of 4 looks up PRELOADER:MESSAGE4.
  PreloaderMessage->Translate(kPreloaderMessageKey + std::to_string(tip));
  // Calling itself again through the timeout is what keeps the tips changing.
  utils::SetTimeout(*this, {this, &PreloaderView::ShowNextMessage}, kPreloaderMessageDisplayDuration);
}

}  // namespace qs::preloader
