/*
 * Registers a sample of the sign-in view during static initialisation, which can open only where
 * an ISocialSignInModel is bound.
 */
#include "client/features/account/social_sign_in_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::preloader {

using views::ViewSample;

const bool kSignIn = ViewSample::Add(views::ViewDefinitions::PreloaderSignIn,
                                     {.CanOpen = ViewSample::WhereBound<account::ISocialSignInModel>});

}  // namespace qs::preloader
