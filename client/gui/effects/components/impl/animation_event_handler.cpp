/*
 * Call sets the animator flag named by its argument to true; nothing here sets it back.
 */
#include "client/gui/effects/components/animation_event_handler.h"

template class qs::KnownComponent<qs::effects::AnimationEventHandler>;

namespace qs::effects {

void AnimationEventHandler::Call(const std::string& actionName) { Animator->SetBool(actionName, true); }

}  // namespace qs::effects
