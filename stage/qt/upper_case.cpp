// Letters, by the toolkit's tables.
#include "stage/upper_case.h"

#include <QString>

namespace stage {

std::string upperCase(std::string_view text, std::string_view language) {
    QString letters = QString::fromUtf8(text.data(), qsizetype(text.size()));
    if (language == "tr") letters.replace(u'i', u'\u0130');
    letters = letters.toUpper();
    // Greek capitals carry no accent.
    const std::pair<char16_t, char16_t> accented[] = {{u'Ά', u'Α'}, {u'Έ', u'Ε'}, {u'Ή', u'Η'},
                                                      {u'Ί', u'Ι'}, {u'Ό', u'Ο'}, {u'Ύ', u'Υ'},
                                                      {u'Ώ', u'Ω'}};
    for (const auto& [with, without] : accented) letters.replace(with, without);
    return letters.toStdString();
}

}  // namespace stage
