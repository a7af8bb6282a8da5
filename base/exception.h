#pragma once

#include <exception>
#include <string>
#include <vector>

#include "base/type_key.h"

namespace qs {

// A failure with a message, an optional cause and a type that can be named and compared at run time.
//
//   class ParsingException : public ExceptionOf<ParsingException> {
//     using ExceptionOf::ExceptionOf;
//   };
class Exception : public std::exception {
 public:
  explicit Exception(std::string message = {}, std::exception_ptr inner = nullptr);
  Exception(const Exception&) = default;

  const char* what() const noexcept override { return _message.c_str(); }
  const std::string& Message() const { return _message; }
  const std::exception_ptr& Inner() const { return _inner; }

  // Its own type first, then each type it derives from, up to Exception.
  virtual std::vector<TypeKey> Types() const { return AllTypes(); }
  static std::vector<TypeKey> AllTypes() { return {TypeKey::Of<Exception>()}; }
  const std::string& TypeName() const;

  // The call stack at construction, one line per call. The text is built on demand.
  std::string StackText() const;

 private:
  std::string _message;
  std::exception_ptr _inner;
  std::vector<void*> _stack;
};

template <class Self, class Base = Exception>
class ExceptionOf : public Base {
 public:
  using Base::Base;

  std::vector<TypeKey> Types() const override { return AllTypes(); }
  static std::vector<TypeKey> AllTypes() {
    auto types = Base::AllTypes();
    types.insert(types.begin(), TypeKey::Of<Self>());
    return types;
  }
};

class OperationCancelledException : public ExceptionOf<OperationCancelledException> {
 public:
  explicit OperationCancelledException(std::string message = "The operation was canceled.",
                                       std::exception_ptr inner = nullptr)
      : ExceptionOf(std::move(message), std::move(inner)) {}
};

class ObjectDisposedException : public ExceptionOf<ObjectDisposedException> {
  using ExceptionOf::ExceptionOf;
};
class ArgumentException : public ExceptionOf<ArgumentException> {
  using ExceptionOf::ExceptionOf;
};
class ArgumentOutOfRangeException : public ExceptionOf<ArgumentOutOfRangeException, ArgumentException> {
  using ExceptionOf::ExceptionOf;
};
class InvalidOperationException : public ExceptionOf<InvalidOperationException> {
  using ExceptionOf::ExceptionOf;
};
class InvalidCastException : public ExceptionOf<InvalidCastException> {
  using ExceptionOf::ExceptionOf;
};
class KeyNotFoundException : public ExceptionOf<KeyNotFoundException> {
  using ExceptionOf::ExceptionOf;
};
class FormatException : public ExceptionOf<FormatException> {
  using ExceptionOf::ExceptionOf;
};
class OverflowException : public ExceptionOf<OverflowException> {
  using ExceptionOf::ExceptionOf;
};
class TimeoutException : public ExceptionOf<TimeoutException> {
  using ExceptionOf::ExceptionOf;
};
class IoException : public ExceptionOf<IoException> {
  using ExceptionOf::ExceptionOf;
};

// These work for any exception, ours or a library's.
std::string MessageOf(const std::exception_ptr& failure);
std::string TypeNameOf(const std::exception_ptr& failure);
bool IsCancellation(const std::exception_ptr& failure);

// Type and message of the failure and of each cause behind it, then the stack.
std::string FullTextOf(const std::exception_ptr& failure);

// Returns the exception as a T, or null if it is not one. The pointer is valid as long as the exception exists.
template <class T>
const T* As(const std::exception_ptr& failure) {
  if (!failure) return nullptr;
  try {
    std::rethrow_exception(failure);
  } catch (const T& match) {
    return &match;
  } catch (...) {
    return nullptr;
  }
}

}  // namespace qs
