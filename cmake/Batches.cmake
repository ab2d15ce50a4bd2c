# Neighbouring files instantiate the same templates, so a few files of one folder are compiled as one. Therefore names
# in unnamed namespaces must differ within a folder. The preset `dev` compiles each file by itself, and `test` goes
# through a folder from its end, so that a file that leans on its neighbours' includes is soon found.
set(HOLLOWBECK_BATCHES ON CACHE STRING "Compile the files of a folder in batches: ON, BACKWARDS or OFF")
set(files_in_batch 6)

# batched_sources(<variable> <folder>... [EXCEPT <file>...]): what to compile for all .cpp files in and below folders.
# CMake's own unity builds would write the checkout's path into each batch, and so keep it out of the cache.
function(batched_sources result)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" EXCEPT)
    list(TRANSFORM arg_UNPARSED_ARGUMENTS APPEND /*.cpp OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR} ${patterns})
    list(REMOVE_ITEM files ${arg_EXCEPT} "")
    if(NOT HOLLOWBECK_BATCHES)
        list(TRANSFORM files PREPEND ${PROJECT_SOURCE_DIR}/ OUTPUT_VARIABLE ${result})
        return(PROPAGATE ${result})
    endif()

    if(HOLLOWBECK_BATCHES STREQUAL BACKWARDS)
        list(REVERSE files)
    endif()

    # A batch is named after its first file.
    set(batches "")
    foreach(file ${files})
        cmake_path(GET file PARENT_PATH folder)
        if(NOT open_${folder} OR count_${folder} EQUAL files_in_batch)
            set(open_${folder} ${file})
            set(count_${folder} 0)
            list(APPEND batches ${file})
        endif()
        math(EXPR count_${folder} "${count_${folder}} + 1")
        string(APPEND text_${open_${folder}} "#include \"${file}\"\n")
    endforeach()

    foreach(batch ${batches})
        file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/batches/${batch}.cxx CONTENT "${text_${batch}}")
    endforeach()
    list(TRANSFORM batches REPLACE "(.+)" "${PROJECT_BINARY_DIR}/batches/\\1.cxx" OUTPUT_VARIABLE ${result})
    return(PROPAGATE ${result})
endfunction()
