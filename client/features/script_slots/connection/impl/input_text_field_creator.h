#pragma once

namespace qs {
class GameObject;
class InputField;
}  // namespace qs

namespace qs::script_slots {

// Builds the field in a panel that fills most of the canvas's width. An invisible field can still be edited.
InputField& CreateInputField(GameObject& parent, bool isVisible);

}  // namespace qs::script_slots
