/*
 * Builds one button per option and shows the selected option in a label. SetOptions must come
 * before SelectOption, which looks up texts and buttons by index. Only a player's click on another
 * option raises OptionChangeOccured; a selection made by code stays silent.
 */
#include "client/features/account/settings/drop_down.h"

#include <utility>

#include "engine/scene/game_object.h"

namespace qs::account {

void DropDown::OnCreated() {
  CurrentOptionButton->Clicked += {this, [this] { SetDropDownVisibility(true); }};
}

// Leaves _selectedOption and the label as they were, so follow it with SelectOption.
void DropDown::SetOptions(std::vector<std::string> options) {
  _options = std::move(options);
  OptionsContainer->Clear();
  _buttons.clear();
  for (int i = 0; i < static_cast<int>(_options.size()); ++i) {
    DropDownButton& button = OptionTemplate.Create(&OptionsContainer->Owner());
    button.Caption->SetText(_options[static_cast<std::size_t>(i)]);
    button.Option->Clicked += {this, [this, i] { OnOptionClicked(i); }};
    OptionsContainer->PutItem(button);
    _buttons.push_back(&button);
  }
}

void DropDown::SelectOption(int index) {
  if (index < 0 || static_cast<std::size_t>(index) >= _options.size()) return;
  _selectedOption = index;
  CurrentOptionText->SetText(_options[static_cast<std::size_t>(index)]);
  // Earlier choices stay near the top: with A, B and C, selecting C and then B gives the list B,
  // C, A.
  _buttons[static_cast<std::size_t>(index)]->Owner().MoveToStart();
}

void DropDown::SetDropDownVisibility(bool isVisible) {
  SelectedOptionPanel->SetActive(!isVisible);
  OptionsPanel->SetActive(isVisible);
}

void DropDown::OnOptionClicked(int index) {
  if (index != _selectedOption) {
    SelectOption(index);
    OptionChangeOccured(index);
  }
  SetDropDownVisibility(false);
}

}  // namespace qs::account
