/*
 * Registers the preloader's sign-in view as a sample that can open only where an
 * ISocialSignInModel is bound.
 */
#include "client/account/social_sign_in_model.h"
#include "client/views/testing/view_sample.h"
#include "client/views/view_definitions.h"

namespace qs::preloader {

using views::ViewSample;

const bool kSignIn = ViewSample::Add(views::ViewDefinitions::PreloaderSignIn,
                                     {.CanOpen = ViewSample::WhereBound<account::ISocialSignInModel>});

}  // namespace qs::preloader
