#pragma once

#include <memory>
#include <stack>
#include <utility>

#include "base/collections/bindable_property.h"
#include "base/exception.h"

namespace qs::collections {

// A stack that notifies its listeners of every push and pop. Listeners get the live stack and may change it; that does
// not affect what Pop returns.
template <class T>
class MutableStack : public MutableBindableProperty<std::shared_ptr<std::stack<T>>> {
 public:
  using Stack = std::stack<T>;

  explicit MutableStack(const Stack& source = {})
      : MutableBindableProperty<std::shared_ptr<Stack>>(std::make_shared<Stack>(source)), _mirror(source) {}

  void Push(T item) {
    this->_value->push(item);
    _mirror.push(std::move(item));
    this->SendOnChange();
  }
  T Pop() {
    TakeTop(*this->_value);
    this->SendOnChange();
    return TakeTop(_mirror);
  }
  T Peek() const {
    RequireItem(*this->_value);
    return this->_value->top();
  }
  // Does not notify listeners.
  void Clear() {
    *this->_value = {};
    _mirror = {};
  }

  explicit operator Stack&() const { return *this->_value; }

 private:
  static void RequireItem(const Stack& stack) {
    if (stack.empty()) throw InvalidOperationException("The stack is empty.");
  }
  static T TakeTop(Stack& stack) {
    RequireItem(stack);
    T top = std::move(stack.top());
    stack.pop();
    return top;
  }

  Stack _mirror;
};

}  // namespace qs::collections
