/*
 * Explicitly instantiates KnownComponent for the view and hands out its own Rect() as the
 * transform.
 */
#include "client/features/tutorials/tutorial_reward_view.h"

template class qs::KnownComponent<qs::widgets::TutorialRewardView>;

namespace qs::widgets {

RectTransform& TutorialRewardView::Transform() const { return Rect(); }

}  // namespace qs::widgets
