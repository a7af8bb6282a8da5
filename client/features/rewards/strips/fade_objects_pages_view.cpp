/*
 * Moves objects into page containers and turns the pages with one looping sequence. Initialize
 * builds the pages, adds dots if there are several, and calls ShowPages at once or after a delay.
 * The sequence then waits, fades the page out if set to, and calls ChangePage. Its callbacks share
 * _currentPage and _isFirstTimeReveal with ShowPage, which picks between popping the objects in,
 * fading the page in and just showing it.
 */
#include "client/features/rewards/strips/fade_objects_pages_view.h"

#include <algorithm>

#include "engine/motion/graphic_tweens.h"
#include "engine/motion/rect_tweens.h"
#include "engine/ui/layout.h"

template class qs::KnownComponent<qs::rewards::FadeObjectsPagesView>;

namespace qs::rewards {

void FadeObjectsPagesView::Initialize(const std::vector<Handle<GameObject>>& objects) {
  // A page size of 0 would keep the loop below from advancing, and a negative one would turn into
  // a huge unsigned number.
  if (objects.empty() || ObjectsPerPage <= 0) return;
  const auto pageSize = static_cast<std::size_t>(*ObjectsPerPage);
  // Seven objects at three per page give the ranges 0-3, 3-6 and 6-7, with the end excluded.
  for (std::size_t begin = 0; begin < objects.size(); begin += pageSize) {
    AddPage(objects, begin, std::min(begin + pageSize, objects.size()));
  }
  if (_pages.size() > 1) {
    for (std::size_t i = 0; i < _pages.size(); ++i) {
      _indicators.emplace_back(&IndicatorTemplate.Create(IndicatorContainer.Get()))->SetLit(i == 0);
    }
  }
  RebuildLayout(*ObjectContainer);
  if (DelayToStart <= 0) return ShowPages();
  _delayedStart = DelayedCall(DelayToStart, {this, &FadeObjectsPagesView::ShowPages});
}

void FadeObjectsPagesView::AddPage(const std::vector<Handle<GameObject>>& objects, std::size_t begin, std::size_t end) {
  CanvasGroup& page = PageTemplate.Create(ObjectContainer.Get());
  page.Owner().SetActive(false);
  for (std::size_t i = begin; i < end; ++i) {
    objects[i]->SetParent(&page.Owner(), Placement::Local);
    objects[i]->SetActive(true);
    // No separator follows the last object, so three objects make five children.
    if (SeparatorTemplate && i + 1 < end) SeparatorTemplate.Create(&page.Owner());
  }
  _pages.emplace_back(&page);
}

void FadeObjectsPagesView::ShowPages() {
  if (_pages.size() > 1) _changePage = MakeChangePageSequence().SetLoops(-1);
  ShowPage(0);
}

Sequence FadeObjectsPagesView::MakeChangePageSequence() {
  Sequence sequence = Sequence::Create();
  for (std::size_t i = 0; i < _pages.size(); ++i) {
    const Handle<CanvasGroup>& page = _pages[i];
    const std::size_t next = (i + 1) % _pages.size();
    sequence = sequence.AppendInterval(DelayBetweenPages);
    if (ShouldFadeOut) {
      const Tween fade = TweenAlpha(*page, AlphaToFadeOut, FadeOutDuration).SetEase(*FadeEase);
      sequence = sequence.AppendCallback({this, [page] { page->Interactable = false; }})
                     .Append(fade.OnUpdate({this,
                                            [this, page, i, next] {
                                              // ChangePage moves _currentPage on, so later updates
                                              // of the same fade do nothing. AlphaToFadeOut must
                                              // not lie above AlphaToEnableNextPage, or the fade
                                              // may end without a page change.
                                              if (_currentPage == i && page->Alpha() <= AlphaToEnableNextPage)
                                                ChangePage(next);
                                            }}))
                     .AppendCallback({this, [page] { page->Interactable = true; }});
    } else {
      sequence = sequence.AppendCallback({this, [this, next] { ChangePage(next); }});
    }
    // Runs after the change to the last page, so that page still pops in, and page 0 does not when
    // it returns.
    sequence = sequence.AppendCallback({this, [this] {
                                          if (_currentPage + 1 == _pages.size()) _isFirstTimeReveal = false;
                                        }});
  }
  return sequence;
}

// Needs several pages, since a single one has no dots. _currentPage changes last because the lines
// before it use the old value.
void FadeObjectsPagesView::ChangePage(std::size_t next) {
  _pages[_currentPage]->Owner().SetActive(false);
  ShowPage(next);
  _indicators[_currentPage]->SetLit(false);
  _indicators[next]->SetLit(true);
  _currentPage = next;
}

void FadeObjectsPagesView::ShowPage(std::size_t index) {
  CanvasGroup& page = *_pages[index];
  page.Owner().SetActive(true);
  // Its own fade-out may have gone on after the page was hidden.
  if (ShouldFadeOut) page.SetAlpha(1);
  if (_isFirstTimeReveal && ExpandFirstTime) return ExpandObjectsOf(page.Owner());
  if (!ShouldFadeIn) return;
  page.SetAlpha(0);
  TweenAlpha(page, 1, FadeInDuration).SetEase(*FadeInEase);
}

void FadeObjectsPagesView::ExpandObjectsOf(const GameObject& page) {
  _expand.Kill();
  Sequence sequence = Sequence::Create();
  // Separators are children too: three objects and two separators at 0.3 s each take 1.5 s. All
  // are scaled to zero up front, so those still waiting stay unseen.
  for (const auto& each : page.Children()) {
    each->Rect().SetLocalScale({0, 0, 0});
    sequence = sequence.Append(TweenScale(each->Rect(), 1, ExpandDuration).SetEase(*ExpandEase));
  }
  _expand = sequence;
}

void FadeObjectsPagesView::PauseAnimations() {
  _expand.Pause();
  _changePage.Pause();
}

void FadeObjectsPagesView::ResumeAnimations() {
  _expand.Play();
  _changePage.Seek(DelayBetweenPages * static_cast<float>(_currentPage));
  _changePage.Play();
}

void FadeObjectsPagesView::Dispose() {
  _delayedStart.Kill();
  _changePage.Kill();
  _expand.Kill();
  for (const auto& each : _pages) {
    // Fade-in tweens are kept in no field, so they are ended through their page.
    if (each) Tween::KillAllOf(*each);
  }
}

}  // namespace qs::rewards
