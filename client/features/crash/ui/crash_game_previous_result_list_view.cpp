/*
 * Keeps a row of results in step with the deque _results. After Initialize, each round calls
 * CreateNextResultView, which appends a placeholder, and then SetNextResult, which puts the real
 * result in its place. As long as _next is set, it is the last entry of _results.
 */
#include "client/features/crash/ui/crash_game_previous_result_list_view.h"

#include <algorithm>

#include "base/format.h"

namespace qs::crash {

void CrashGamePreviousResultListView::Initialize(const std::vector<float>& results, int maxResultCount,
                                                 float grandMultiplier) {
  _maxResultCount = maxResultCount;
  _grandMultiplier = grandMultiplier;
  for (int i = 0; results.empty() && i < maxResultCount; ++i) Append(Configuration->EmptyTemplate);
  // With 12 results and a limit of 10, the first two are skipped.
  const auto shown = std::min<std::ptrdiff_t>(std::ssize(results), maxResultCount);
  std::for_each(results.end() - shown, results.end(), [this](float each) { CreateNewResult(each); });
}

CrashGameResultView& CrashGamePreviousResultListView::Append(const TemplateRef<CrashGameResultView>& original) {
  CrashGameResultView& result = original.Create(&Container->Owner());
  // Between n items lie n - 1 gaps: 1000 with 5 items and a spacing of 10 leaves 960, so each is
  // 192 wide.
  const float room = Container->Rect().Size().X - Container->Spacing * static_cast<float>(_maxResultCount - 1);
  result.SetDesiredWidth(room / static_cast<float>(_maxResultCount));
  _results.emplace_back(&result);
  return result;
}

void CrashGamePreviousResultListView::CreateNewResult(float multiplier) {
  const auto& look = CrashGameMultiplierConfiguration::ItemFor(multiplier, Configuration->Items);
  const char* format = multiplier < _grandMultiplier ? "{0:F2}" : "{0:F0}";
  Append(look.ResultTemplate).ResultText->SetText(Format(format, multiplier));
}

void CrashGamePreviousResultListView::CreateNextResultView() {
  if (_next) return;
  if (std::ssize(_results) == _maxResultCount) {
    _results.front()->Animate();  // it destroys itself at the end
    // Taken out at once, so that the count is right while its clip still runs.
    _results.pop_front();
  }
  CrashGameResultView& next = Append(Configuration->NextResultTemplate);
  next.ResultText->SetText(DefaultResultValue);
  next.Animate();
  _next = &next;
}

void CrashGamePreviousResultListView::SetNextResult(float multiplier) {
  if (!_next) return;
  _results.pop_back();
  Destroy(_next->Owner());
  _next = nullptr;
  CreateNewResult(multiplier);
}

}  // namespace qs::crash
