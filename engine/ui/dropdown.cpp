/*
 * Shows the chosen option and, on a click, opens a list of copies made from ListTemplate. An
 * invisible button behind the list covers the rest of the canvas and closes the list when clicked.
 * Choosing an item sets the value and then closes the list as well. _list and _blocker are created
 * and destroyed together.
 */
#include "engine/ui/dropdown.h"

#include <algorithm>

#include "engine/ui/canvas.h"

namespace qs {

template class KnownComponent<Dropdown>;
template class KnownComponent<DropdownItem>;

namespace {

constexpr int kListOrder = 30000;  // above all else on its layer

void PutOnTop(GameObject& object, const Canvas& like, int order) {
  Canvas& canvas = object.GetOrAdd<Canvas>();
  canvas.OverrideSorting = true;
  canvas.SortingLayer = *like.SortingLayer;
  canvas.SortingOrder = order;
  object.GetOrAdd<GraphicRaycaster>();
}

}  // namespace

void Dropdown::SetOptions(std::vector<Option> options) {
  // Items of an open list hold indexes into the old options, so the list goes first.
  Close();
  _options = std::move(options);
  _value = 0;
  ShowValue();
}

void Dropdown::Set(int value, bool notify) {
  // Without options the upper limit is max(0, -1) = 0, so the value becomes 0.
  value = std::clamp(value, 0, std::max(0, static_cast<int>(_options.size()) - 1));
  if (_value == value) return;
  _value = value;
  ShowValue();
  if (!notify) return;
  OnChanged.Invoke();
  Changed(value);
}

void Dropdown::ShowValue() {
  const auto index = static_cast<std::size_t>(*_value);
  // The index is out of range when there are no options; an empty one then clears the caption.
  const Option shown = index < _options.size() ? _options[index] : Option();
  if (CaptionText) CaptionText->SetText(shown.Text);
  if (CaptionImage) {
    CaptionImage->SetSprite(shown.Picture);
    CaptionImage->SetEnabled(shown.Picture != nullptr);
  }
}

void Dropdown::OnEnabled() {
  Selectable::OnEnabled();
  ShowValue();
}

void Dropdown::OnDisabled() {
  Close();
  Selectable::OnDisabled();
}

void Dropdown::OnPointerClick(PointerEvent& event) {
  if (event.Button == PointerButton::Primary) Open();
}

void Dropdown::Open() {
  const Canvas* canvas = Owner().GetInParents<Canvas>();
  if (!IsLive() || !IsInteractable() || IsOpen() || !ListTemplate || !canvas) return;
  const DropdownItem* item = ListTemplate->GetInChildren<DropdownItem>(Search::All);
  // Checked before anything is created, so a template without an item leaves no blocker behind.
  if (!item) return;

  GameObject& blocker = canvas->Root().Owner().AddChild("Blocker");
  _blocker = &blocker;
  blocker.Rect().Stretch();
  // One below the list: the blocker covers the rest of the screen at 29999, and the list stays
  // usable at 30000.
  PutOnTop(blocker, *canvas, kListOrder - 1);
  blocker.Add<Image>().SetAlpha(0);
  Button& outside = blocker.Add<Button>();
  outside.HowShown = Transition::None;
  outside.Clicked += {this, &Dropdown::Close};

  GameObject& list = Instantiate(*ListTemplate, ListTemplate->Parent());
  _list = &list;
  list.SetActive(true);
  PutOnTop(list, *canvas, kListOrder);
  // This item belongs to the copied list, not to the template. It serves as the pattern for the
  // others and is hidden once they are made.
  DropdownItem& first = *list.GetInChildren<DropdownItem>(Search::All);
  for (int i = 0; i < static_cast<int>(_options.size()); ++i) AddItem(first, i);
  first.Owner().SetActive(false);
}

void Dropdown::AddItem(const DropdownItem& original, int index) {
  const Option& option = _options[static_cast<std::size_t>(index)];
  DropdownItem& item = Instantiate(original, original.Owner().Parent());
  item.Owner().SetName(option.Text);
  item.Owner().SetActive(true);
  if (item.Label) item.Label->SetText(option.Text);
  if (item.Picture) item.Picture->SetSprite(option.Picture);
  if (item.Mark) item.Mark->SetActive(index == _value);
  // The index is captured by value, since the loop that passes it has ended long before a click.
  item.Clicked += {this, [this, index] {
                     SetValue(index);
                     Close();
                   }};
}

// Can be called when nothing is open, as SetOptions and OnDisabled do; clearing both pointers
// allows the next Open.
void Dropdown::Close() {
  if (_blocker) Destroy(*_blocker);
  if (_list) Destroy(*_list);
  _blocker = nullptr;
  _list = nullptr;
}

}  // namespace qs
