/*
 * Places a copy of the widget under this object and registers its SubView, if it has one.
 */
#include "client/features/charms/in_game/ui/charms_in_game_widget_container_view.h"

#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmsInGameWidgetContainerView::CreateWidget(const GameObject& original) {
  if (auto* widget = Instantiate(original, &Owner()).Get<SubView>()) AddSubView(*widget);
}

}  // namespace qs::charms
