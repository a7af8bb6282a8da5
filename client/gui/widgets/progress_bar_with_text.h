#pragma once

#include <cstdint>
#include <string>

#include "client/gui/widgets/progress_bar.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// Also shows the percentage, rounded down.
class ProgressBarWithText : public ProgressBar {
 public:
  Ref<Text> PercentText{"PercentText"};

  void SetProgress(float progress) override;
};

// Also moves a cursor object, such as the percentage label, with the end of the bar.
class ProgressBarWithCursor final : public ProgressBarWithText {
 public:
  Ref<RectTransform> Cursor{"Cursor", Presence::Optional};

  void SetProgress(float progress) override;

 private:
  void OnLateUpdate() override { PlaceCursor(); }  // the layout may have moved the bar
  void PlaceCursor();
};

// Also shows a text such as "3 / 10", which is set separately from the progress.
class ProgressBarWithSumAmountText final : public ProgressBar {
 public:
  Ref<Text> ProgressText{"_progressText"};

  void SetProgressText(std::int64_t current, std::int64_t total);
  void SetProgressText(const std::string& current, const std::string& total);
};

}  // namespace qs::widgets
