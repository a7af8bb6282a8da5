#pragma once

// The triggers and events of the animators of banners and their containers.
namespace qs::notifications::banner_animation {

inline constexpr char kTransitionIn[] = "TransitionIn";
inline constexpr char kTransitionInFinished[] = "TransitionInFinished";
inline constexpr char kTransitionOut[] = "TransitionOut";
inline constexpr char kTransitionOutFinished[] = "TransitionOutFinished";

}  // namespace qs::notifications::banner_animation
