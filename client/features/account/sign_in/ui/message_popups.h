#pragma once

#include <utility>

#include "client/features/account/sign_in/popup_view_models.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"

// The popups about signing in and out that have at most two buttons.
namespace qs::account {

// Shown while the player signs in. The command that opened it closes it.
class LoginToSocialAccountView final : public views::RootView {};
using LoginToSocialAccountPresenter = views::BasePresenter<LoginToSocialAccountView>;

class SignOutToSocialAccountConfirmationPopupView final : public views::BaseClosableView {
 public:
  Ref<Button> SignOutButton{"_signOutButton"};
};

// Gives one answer, however fast the player taps.
class SignOutToSocialAccountConfirmationPopupPresenter final
    : public views::BaseClosablePresenter<SignOutToSocialAccountConfirmationPopupView>,
      public views::IPayloadReceiver<SignOutToSocialAccountConfirmationPopupViewModel> {
 public:
  void SetPayload(SignOutToSocialAccountConfirmationPopupViewModel question) override {
    _question = std::move(question);
  }
  void Initialize() override {
    View().CloseClicked += {this, &SignOutToSocialAccountConfirmationPopupPresenter::CloseView};
    View().SignOutButton->Clicked += {this, [this] { AnswerWith(_question.AcceptAction); }};
  }

 private:
  void CloseView() override { AnswerWith(_question.CancelAction); }
  // The next popup opens on the same layer and closes this one itself, so the answer comes first.
  void AnswerWith(const Action& action) {
    if (std::exchange(_isAnswered, true)) return;
    action();
    BaseClosablePresenter::CloseView();
  }

  SignOutToSocialAccountConfirmationPopupViewModel _question;
  bool _isAnswered = false;
};

class SignOutErrorPopupView final : public views::BaseClosableView {
 public:
  Ref<Button> OkButton{"_okButton"};
};

// Calls the message's action once the popup leaves, also if another popup replaces it.
template <class TBase, class TMessage>
class MessagePopupPresenter final : public TBase, public views::IPayloadReceiver<TMessage> {
 public:
  void SetPayload(TMessage message) override { _message = std::move(message); }
  void Initialize() override {
    this->View().OkButton->Clicked += {this, &MessagePopupPresenter::CloseView};
    this->View().CloseClicked += {this, &MessagePopupPresenter::CloseView};
  }
  void Dispose() override { Finish(); }

 private:
  void CloseView() override {
    TBase::CloseView();
    Finish();
  }
  void Finish() { std::exchange(_message.CloseAction, nullptr)(); }

  TMessage _message;
};

using SignOutErrorPopupPresenter =
    MessagePopupPresenter<views::BaseClosablePresenter<SignOutErrorPopupView>, SignOutErrorPopupViewModel>;

// The player signed in with another account than the linked one.
class SignInErrorDifferentAccountPopupView final : public views::BaseClosableView {
 public:
  Ref<Button> OkButton{"_okButton"};
};

// The back key does not close it.
using SignInErrorDifferentAccountPopupPresenter =
    MessagePopupPresenter<views::BasePresenter<SignInErrorDifferentAccountPopupView>,
                          SignInErrorDifferentAccountPopupViewModel>;

}  // namespace qs::account
