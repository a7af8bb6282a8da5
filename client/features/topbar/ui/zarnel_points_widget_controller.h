#pragma once

#include <string>

#include "client/features/topbar/ui/top_bar_zarnel_points_widget.h"
#include "engine/ui/canvas.h"

namespace qs::topbar {

// Shows the Zarnel points of the redesigned bar, on the default widget or on a copy of another widget that replaces it.
class ZarnelPointsWidgetController final : public Component {
 public:
  Setting<std::string> HighlightedSortingLayer{"_highlightedSortingLayer"};
  Ref<Canvas> WidgetCanvas{"_canvas"};
  Ref<GameObject> WidgetContainer{"_widgetContainer"};
  Ref<TopBarZarnelPointsWidget> DefaultWidget{"_defaultWidget"};
  FieldList<TemplateRef<TopBarZarnelPointsWidget>> AdditionalWidgets{"_additionalWidgets"};
  Setting<std::string> Format{"_format"};  // overrides the language's format

  widgets::BaseIncrementalCurrencyComponent& ZarnelCurrency() const { return *Current().ZarnelCurrency; }
  Button& RewardsButton() const { return *Current().RewardsButton; }
  Animator& FXAnimator() const { return *Current().Animator; }
  Image* ProfileBadge() const { return Current().ProfileBadge.Get(); }
  zarnel::FrenzyTopbarWidget* GetFrenzyWidget() const { return Current().FrenzyTopbarWidget.Get(); }

  void InitializeCurrency(std::int64_t balance, const std::string& format);
  // Keeps the current widget if the template has no widget of that type.
  void SwitchWidget(TopBarWidgetType widgetType);
  // Draws the widget above whatever covers the screen, and disables taps on it meanwhile.
  void SetWidgetOnTop(bool isOnTop);
  void SetWidgetTimer(TimeSpan time) { Current().SetTimer(time); }

 private:
  TopBarZarnelPointsWidget& Current() const { return _copy ? *_copy : *DefaultWidget; }
  const TemplateRef<TopBarZarnelPointsWidget>* FindTemplate(TopBarWidgetType type) const;
  // Null selects the default widget.
  void SetCurrentWidget(const TemplateRef<TopBarZarnelPointsWidget>* original);

  Handle<TopBarZarnelPointsWidget> _copy;
  bool _isHighlighted = false;
};

}  // namespace qs::topbar
