#include "engine/native/java_value.h"

#include <sstream>

#include "base/enum_name.h"

namespace qs {
namespace {

struct Printer {
  std::ostream& Out;

  void operator()(std::nullptr_t) const { Out << "null"; }
  void operator()(bool value) const { Out << (value ? "true" : "false"); }
  void operator()(std::int32_t value) const { Out << value; }
  void operator()(std::int64_t value) const { Out << value; }
  void operator()(double value) const { Out << value; }
  void operator()(const std::string& text) const { Out << '"' << text << '"'; }
  void operator()(const JavaObject& object) const { object ? Out << object.Reference()->ClassName() : Out << "null"; }
  template <class T>
  void operator()(const std::vector<T>& array) const {
    Out << '[';
    const char* separator = "";
    for (const T& each : array) {
      Out << std::exchange(separator, ", ");
      (*this)(each);
    }
    Out << ']';
  }
};

}  // namespace

IJavaReference& JavaObject::Checked(const std::string& wanted) const {
  if (!_reference) throw JavaException("java.lang.NullPointerException", "there is no object to ask for " + wanted);
  return *_reference;
}

bool JavaValue::IsNull() const {
  if (const auto* object = std::get_if<JavaObject>(&_value)) return !*object;
  return std::holds_alternative<std::nullptr_t>(_value);
}

std::string JavaValue::ToString() const {
  std::ostringstream out;
  std::visit(Printer{out}, _value);
  return out.str();
}

void JavaValue::FailAs(JavaType wanted) const {
  throw JavaException("java.lang.ClassCastException", ToString() + " is no " + EnumName(wanted));
}

}  // namespace qs
