#pragma once

#include <string>

#include "client/features/topbar/ui/top_bar_zarnel_points_widget.h"
#include "engine/ui/canvas.h"

namespace qs::topbar {

// Shows the Zarnel points of the redesigned bar on the widget of its template, or on a copy of another in its place.
class ZarnelPointsWidgetController final : public Component {
 public:
  Setting<std::string> HighlightedSortingLayer{"_highlightedSortingLayer"};
  Ref<Canvas> WidgetCanvas{"_canvas"};
  Ref<GameObject> WidgetContainer{"_widgetContainer"};
  Ref<TopBarZarnelPointsWidget> DefaultWidget{"_defaultWidget"};
  FieldList<TemplateRef<TopBarZarnelPointsWidget>> AdditionalWidgets{"_additionalWidgets"};
  Setting<std::string> Format{"_format"};  // goes before the language's

  widgets::BaseIncrementalCurrencyComponent& ZarnelCurrency() const { return *Current().ZarnelCurrency; }
  Button& RewardsButton() const { return *Current().RewardsButton; }
  Animator& FXAnimator() const { return *Current().Animator; }
  Image* ProfileBadge() const { return Current().ProfileBadge.Get(); }
  zarnel::FrenzyTopbarWidget* GetFrenzyWidget() const { return Current().FrenzyTopbarWidget.Get(); }

  void InitializeCurrency(std::int64_t balance, const std::string& format);
  // Where the template has none of that type, the one that is there stays.
  void SwitchWidget(TopBarWidgetType widgetType);
  // Above whatever covers the screen, and not to be tapped meanwhile.
  void SetWidgetOnTop(bool isOnTop);
  void SetWidgetTimer(TimeSpan time) { Current().SetTimer(time); }

 private:
  TopBarZarnelPointsWidget& Current() const { return _copy ? *_copy : *DefaultWidget; }
  const TemplateRef<TopBarZarnelPointsWidget>* FindTemplate(TopBarWidgetType type) const;
  // None: the default one.
  void SetCurrentWidget(const TemplateRef<TopBarZarnelPointsWidget>* original);

  Handle<TopBarZarnelPointsWidget> _copy;
  bool _isHighlighted = false;
};

}  // namespace qs::topbar
