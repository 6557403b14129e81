// The language of the wallet's conditions and overrides. After a change here, make the classes in Generated anew:
//   npx antlr-ng -Dlanguage=CSharp --package Rules.Expressions.Grammar -v true -l false -o Generated wyx.g4 && rm Generated/*.{interp,tokens}
// All binary operators group to the right: 10 - 3 - 2 is 9.
grammar wyx;

start_expression : expression EOF ;

expression : expression_term | IF expression_term THEN expression ELSE expression ;

expression_term : expression_term2 (binary_operator_precedence1 expression_term)? ;
expression_term2 : expression_term3 (binary_operator_precedence2 expression_term2)? ;
expression_term3 : expression_term4 (binary_operator_precedence3 expression_term3)? ;
expression_term4 : expression_term5 (binary_operator_precedence4 expression_term4)? ;
expression_term5 : expression_term6 (binary_operator_precedence5 expression_term5)? ;
expression_term6 : expression_term7 (binary_operator_precedence6 expression_term6)? ;
expression_term7 : unary_operator? expression_term8 ;
expression_term8 : expression_term9 bundle_dictionary_key? ;
expression_term9
  : NUMBER
  | variable_identifier
  | function_identifier function_parameters_wrap
  | bundle_dictionary
  | RESERVED_WORD
  | LEFT_PARENTHESIS expression RIGHT_PARENTHESIS
  ;

binary_operator_precedence1 : OR ;
binary_operator_precedence2 : AND ;
binary_operator_precedence3 : EQUAL | NOT_EQUAL ;
binary_operator_precedence4 : GREATER | GREATER_OR_EQUAL | LOWER | LOWER_OR_EQUAL ;
binary_operator_precedence5 : ADD | SUBTRACT ;
binary_operator_precedence6 : MULTIPLY | DIVIDE | MODULO ;
unary_operator : NOT | ADD | SUBTRACT ;

variable_identifier : BASIC_IDENTIFIER (VARIABLE_NAMESPACE variable_identifier)? ;
function_identifier : BASIC_IDENTIFIER (FUNCTION_NAMESPACE function_identifier)? ;
function_parameters_wrap
  : LEFT_PARENTHESIS RIGHT_PARENTHESIS
  | LEFT_PARENTHESIS function_parameters RIGHT_PARENTHESIS
  ;
function_parameters : function_parameter (COMMA function_parameters)? ;
function_parameter : expression | STRING ;

bundle_dictionary : LEFT_BRACE bundle_dictionary_entries RIGHT_BRACE ;
bundle_dictionary_entries : bundle_dictionary_entry (COMMA bundle_dictionary_entries)? ;
bundle_dictionary_entry : bundle_dictionary_key COLON expression ;
bundle_dictionary_key : LEFT_BRACKET BASIC_IDENTIFIER COMMA BASIC_IDENTIFIER RIGHT_BRACKET ;

// The longest match wins, then the first rule: keywords are never identifiers.
NOT : 'not' ;
AND : 'and' ;
OR : 'or' ;
EQUAL : '==' ;
NOT_EQUAL : '!=' ;
GREATER : '>' ;
GREATER_OR_EQUAL : '>=' ;
LOWER : '<' ;
LOWER_OR_EQUAL : '<=' ;
IF : 'if' ;
THEN : 'then' ;
ELSE : 'else' ;
ADD : '+' ;
SUBTRACT : '-' ;
MULTIPLY : '*' ;
DIVIDE : '/' ;
MODULO : '%' ;
LEFT_PARENTHESIS : '(' ;
RIGHT_PARENTHESIS : ')' ;
LEFT_BRACKET : '[' ;
RIGHT_BRACKET : ']' ;
LEFT_BRACE : '{' ;
RIGHT_BRACE : '}' ;
DOUBLE_QUOTE : '"' ;
COMMA : ',' ;
COLON : ':' ;
FUNCTION_NAMESPACE : '::' ;
VARIABLE_NAMESPACE : '.' ;
RESERVED_WORD : '_default' | '_current' ;
BASIC_IDENTIFIER : [A-Za-z]+ ('_'? [A-Za-z]+)* ;
NUMBER : [0-9] | [1-9] [0-9]* ;
STRING : DOUBLE_QUOTE ~["]* DOUBLE_QUOTE ;
