/*
 * Swaps the widget that shows the Zarnel points and carries its state over. SwitchWidget finds a
 * template, SetCurrentWidget puts a copy of it in place or returns to the default widget, and
 * TakeOver and InitializeCurrency give the new widget the old one's clicks, flags and balance.
 */
#include "client/features/topbar/ui/zarnel_points_widget_controller.h"

#include "engine/scene/game_object.h"

namespace qs::topbar {
namespace {

void TakeOver(const TopBarZarnelPointsWidget& from, TopBarZarnelPointsWidget& to) {
  to.ZarnelCurrency->ShouldPlayDecrementAnimation = *from.ZarnelCurrency->ShouldPlayDecrementAnimation;
  to.Owner().SetActive(true);
  to.SetInteractable(*from.RewardsButton->Interactable);
  // TopBarView wires its click handler just once, so the new button has to inherit the handlers.
  to.RewardsButton->Clicked = from.RewardsButton->Clicked;
  if (from.ProfileBadge && to.ProfileBadge) to.ProfileBadge->SetSprite(from.ProfileBadge->GetSprite());
}

}  // namespace

void ZarnelPointsWidgetController::InitializeCurrency(std::int64_t balance, const std::string& format) {
  // The first non-empty format stays, so one set in the template wins over the argument.
  if (Format->empty()) Format = format;
  ZarnelCurrency().Initialize(balance, "", "", Format);
}

void ZarnelPointsWidgetController::SwitchWidget(TopBarWidgetType widgetType) {
  if (widgetType != TopBarWidgetType::Default && widgetType != TopBarWidgetType::Frenzy) {
    throw ArgumentOutOfRangeException("widgetType");
  }
  // A repeated request keeps the widget that is already showing.
  if (widgetType == *Current().WidgetType) return;
  if (widgetType == TopBarWidgetType::Default) return SetCurrentWidget(nullptr);
  if (const auto* original = FindTemplate(widgetType)) SetCurrentWidget(original);
}

const TemplateRef<TopBarZarnelPointsWidget>* ZarnelPointsWidgetController::FindTemplate(TopBarWidgetType type) const {
  for (const auto& each : AdditionalWidgets) {
    if (each && *each.Original().WidgetType == type) return &each;
  }
  return nullptr;
}

void ZarnelPointsWidgetController::SetCurrentWidget(const TemplateRef<TopBarZarnelPointsWidget>* original) {
  const TopBarZarnelPointsWidget& old = Current();
  if (_copy) {
    Destroy(old.Owner());
  } else {
    old.Owner().SetActive(false);
  }
  // A null _copy makes Current() the default widget. From here on Current() is the new widget, and
  // old still names the previous one.
  _copy = original ? &original->Create(WidgetContainer.Get()) : nullptr;
  TakeOver(old, Current());
  InitializeCurrency(old.ZarnelCurrency->CurrentBalance(), Format);
}

void ZarnelPointsWidgetController::SetWidgetOnTop(bool isOnTop) {
  if (std::exchange(_isHighlighted, isOnTop) == isOnTop) return;
  WidgetCanvas->OverrideSorting = isOnTop;
  WidgetCanvas->SortingLayer = *HighlightedSortingLayer;
  Current().SetInteractable(!isOnTop);
}

}  // namespace qs::topbar
