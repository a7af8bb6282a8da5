#include "client/features/notices/ui/default_player_notices_view.h"

#include "engine/assets/skeleton_rule.h"

namespace qs::notices {
namespace {

constexpr float kScrollMargin = 1;
constexpr std::size_t kSmallTextCharactersLimit = 189;

// The skeleton shows the whole body, so its scroll view is set up to be always at the end.
const bool kHasNothingToScroll = FinishSkeleton<DefaultPlayerNoticesView>([](DefaultPlayerNoticesView& view) {
  view.BodyScrollRect->Content = &view.Rect();
  view.BodyScrollRect->Viewport = &view.Rect();
  view.BodyScrollRect->Owner().SetActive(false);
});

const bool kWordsComeBeforeAnswers = FinishSkeleton<DefaultPlayerNoticesView>([](DefaultPlayerNoticesView& view) {
  view.Body->Owner().MoveToStart();
  view.Header->Owner().MoveToStart();
});

}  // namespace

void DefaultPlayerNoticesView::Initialize() {
  BasePlayerNoticesView::Initialize();
  Body->HyperlinkPressed += {this, [this](const std::string& url) { HyperlinkPressed(url); }};
}

void DefaultPlayerNoticesView::ConfigureView(std::string header, const std::string& body) {
  Header->SetText(std::move(header));
  Body->SetText(body);
  (Body->TextLength() <= kSmallTextCharactersLimit ? _isRead : _canCheckScrollContent) = true;
  RefreshButtons();
}

void DefaultPlayerNoticesView::OnLateUpdate() {
  if (_isRead || !_canCheckScrollContent || !IsScrolledToTheBottom()) return;
  _isRead = true;
  RefreshButtons();
}

bool DefaultPlayerNoticesView::IsScrolledToTheBottom() const {
  ForceUpdateCanvases();  // in the first frame the content still has the height that its template gave it
  const RectTransform& content = *BodyScrollRect->Content;
  const RectTransform& viewport = BodyScrollRect->Viewport ? *BodyScrollRect->Viewport : BodyScrollRect->Rect();
  const float bottom = content.LocalRectangle().Y;
  return bottom < 0 && content.AnchoredPosition().Y + bottom + kScrollMargin >= -viewport.Size().Y;
}

}  // namespace qs::notices
