# Links the fonts of the interface into the tree: programs look for them beside themselves and in the folders above.

function(link_font file package folder)
    set(font /usr/share/fonts/${folder}/${file})
    if(NOT EXISTS ${font})
        message(FATAL_ERROR "The font ${file} is missing. Install the package ${package}.")
    endif()
    file(CREATE_LINK ${font} ${CMAKE_BINARY_DIR}/fonts/${file} SYMBOLIC)
endfunction()

file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/fonts)
foreach(font Inter-Regular Inter-Medium Inter-SemiBold InterDisplay-SemiBold)
    link_font(${font}.otf fonts-inter opentype/inter)
endforeach()
link_font(materialdesignicons-webfont.ttf fonts-materialdesignicons-webfont truetype/materialdesignicons-webfont)
link_font(DroidSansFallbackFull.ttf fonts-droid-fallback truetype/droid)
link_font(MTLc3m.ttf fonts-motoya-l-cedar truetype/motoya-l-cedar)
